#pragma once

#include "screens/g_table_view_v2.h"
#include "screens/paged_screen.h"

/// Fills a place of the square with a tag: one of those that many use, or one of the user's own.
class ZRSquareAddTypeController : public PagedScreen {
 public:
  int indexStr = 0;         // the place, counted from 1
  QStringList allTitleArr;  // what lies on the square already
  std::function<void(const QJsonObject& tile)> insetTypeDic;

 protected:
  void viewDidLoad() override;
  Job ask(const Cursor&, const QString&) override;
  bool isLast(const Page&) const override { return true; }
  void show(const Page&) override;
  void didSelectRow(int row, PagedList&) override;

 private:
  std::shared_ptr<GTableViewV2> addList(const QString& type);
  std::shared_ptr<kit::View> makeOwnHeader();
  void select(bool own);
  void fill(GTableViewV2&, const QJsonArray& tags);
  void tagsChanged();  // the user's own, on the page that manages them

  std::shared_ptr<GTableViewV2> hot_, own_;
  bool isOwnFilled_ = false;
};
