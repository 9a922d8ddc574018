#pragma once

#include "records/post_delegates.h"
#include "square/picture_wall.h"

class WholePostRow;

/// The wall of one category of the square, as thumbnails or, which the user chooses for all such walls, whole
/// posts.
class ZRVellicWallDetailViewController : public PictureWall, public ZREventCellDelegate {
 public:
  QString superType, picSubType;  // what it shows, in the server's words
  QString viewTitle;

  QJsonArray allPosts() const override { return pictures(); }

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  Reader reader(const QString&) override;
  void show(const Page&) override;
  Rows makeRows(const QJsonArray&, const Pictures& all) override;
  void hear(const PostNews&) override;

 private:
  void changeMode();
  void showMode();
  void keep(const ListRows& wholePosts);
  void layOut();  // from the top

  bool isBig_ = false;
  std::shared_ptr<kit::Button> changeModelBtn_;
  QHash<QString, std::shared_ptr<WholePostRow>> wholePosts_;  // by id
};
