#pragma once

#include "records/news.h"
#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// A screen full of photographs, three in a row. What they are of is up to the screen that stands on it.
class PictureWall : public PagedScreen {
 public:
  ~PictureWall() override;

 protected:
  using Rows = std::vector<std::shared_ptr<GDataObjectV2>>;
  using Pictures = std::shared_ptr<const QJsonArray>;

  void addWall(double top = barBottom, Unsaid = Unsaid::More);
  bool reloadTableWithData(const QString&) override;
  void show(const Page&) override;
  virtual Rows makeRows(const QJsonArray&, const Pictures& all);
  virtual void hear(const PostNews&);
  void layOutAnew();  // its rows are made another way now
  const QJsonArray& pictures() const { return *allImageData_; }

  std::shared_ptr<GTableViewV2> list_;

 private:
  void append(const QJsonArray& pictures);
  void show(const QJsonArray& pictures);

  std::shared_ptr<QJsonArray> allImageData_ = std::make_shared<QJsonArray>();  // since it was last refreshed
  std::shared_ptr<void> listening_;
};
