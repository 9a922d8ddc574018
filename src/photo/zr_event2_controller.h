#pragma once

#include <QHash>
#include <QSet>

#include "kit/tasks.h"
#include "records/news.h"
#include "records/place_data_object.h"
#include "screens/zr_controller.h"

namespace photo {
class PostPages;
}

/// The photo page: one post at a time, and a way to those before and after it.
class ZREvent2Controller : public ZRController, public ZREventCellDelegate {
 public:
  QJsonArray placeData;  // the posts it leads through, as replies describe them; of some only the id may be known
  QString placeId;       // the one that shows

  void rightClick() override { load(placeId); }
  void updateSinaNum(const QString& count, const QString& placeId, const QString& thirdType) override;

 protected:
  void viewDidLoad() override;
  void viewWillDisappear(bool animated) override;
  virtual void addBar();

  void addBelow(const std::shared_ptr<kit::View>&);  // the pages end above it

  struct Near {
    QJsonArray pictures, people;
  };
  struct Detail {
    QJsonObject post;
    std::optional<Near> near;  // else it has a command of its own
  };
  virtual Job askDetail(const QString& id) const;
  virtual Detail readDetail(const QJsonValue& data) const;

 private:
  using PostPointer = std::shared_ptr<PlaceDataObject>;
  std::shared_ptr<kit::View> makePage(int page);
  std::shared_ptr<kit::View> makeMissingPage(const QString& id);
  void turned(int page);
  void setIndex();
  int getArrayIndex(const QString& id) const;  // -1: none
  void load(const QString& id);
  void loaded(const QString& id, const Reply&);
  void showLoading();
  void loadNearby();
  void hear(const PostNews&);

  enum class Missing { Gone, Unreachable };
  std::shared_ptr<photo::PostPages> pages_;
  std::shared_ptr<kit::Label> index_;
  kit::Delayed hiding_, staying_;
  QHash<QString, std::weak_ptr<PlaceDataObject>> shown_;  // by their ids, as are the others
  QHash<QString, Near> near_;
  QHash<QString, Missing> missing_;
  QSet<QString> loading_, nearAsked_;
  std::shared_ptr<void> listening_;
};
