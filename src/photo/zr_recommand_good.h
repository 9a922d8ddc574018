#pragma once

#include "records/list_row.h"
#include "records/news.h"

/// A row between posts: somebody recommends some posts. The name leads to that person, a photograph to its page.
class ZRRecommandGood : public records::ListRow, public std::enable_shared_from_this<ZRRecommandGood> {
 public:
  explicit ZRRecommandGood(const QJsonObject& item);

  double rowHeight() override { return 128; }
  std::shared_ptr<kit::View> rowView() override;

 private:
  void addPictures(kit::View&);

  const QJsonObject user_;
  QJsonArray posts_;
  std::shared_ptr<void> listening_;
};
