#pragma once

#include "protocol/comments.h"
#include "protocol/people.h"
#include "protocol/posts.h"
#include "records/comment_data_object.h"
#include "records/fields.h"
#include "records/people_data_object.h"
#include "records/place_data_object.h"
#include "richtext/emoji_label.h"
#include "screens/extendable_table_view_v2.h"
#include "screens/g_image_view.h"
#include "screens/g_table_view_v2.h"
#include "screens/older/extendable_table_view.h"
#include "screens/paged_screen.h"

/// Screens as the product has them, one for each kind of list.
class ListScreen : public PagedScreen {
 public:
  std::shared_ptr<PagedList> list;
  QJsonArray items;
  int loads = 0;

 protected:
  virtual std::shared_ptr<PagedList> makeList(QRectF) = 0;
  virtual QString heading() const = 0;
  virtual void showItems() = 0;

  void viewDidLoad() override {
    SetVersion7BgColor();
    list = makeList({0, 65, 320, 503});
    list->stepLength = 20;
    view()->addSubview(list);
    initBasicTitle(heading());
    initLeftButton();
    own(*list, className());
    start(*list);
  }
  void show(const Page& page) override {
    ++loads;
    if (!page.isFurther) items = {};
    for (const QJsonValue& item : page.items) items.append(item);
    showItems();
  }
  void failed(const Reply& reply, PagedList& which) override {
    ++loads;
    PagedScreen::failed(reply, which);
  }
  bool isLast(const Page& page) const override { return page.items.size() < 20; }
};

class PostsScreen : public ListScreen {
  std::shared_ptr<PagedList> makeList(QRectF frame) override { return kit::make<ExtendableTableViewV2>(frame); }
  QString heading() const override { return "Posts"; }
  Job ask(const Cursor& from, const QString&) override {
    return [from] { return ZRJsonCenter::vl_focusHotOneDayWithCount(from.number, from.offset); };
  }
  void showItems() override {
    ListRows rows;
    for (const QJsonValue& item : items) rows.push_back(std::make_shared<PlaceDataObject>(item.toObject()));
    list->refreshExtendTableWithData(rows);
  }
  std::shared_ptr<kit::View> viewForHeaderInSection(int section, PagedList&) override {
    return std::static_pointer_cast<PlaceDataObject>(list->cellDataArray()[size_t(section)])->topView();
  }
};

struct FanRow : GDataObjectV2 {
  using GDataObjectV2::GDataObjectV2;
  std::shared_ptr<kit::View> createCell() override {
    const PeopleDataObject person(cellData);
    auto view = kit::make<kit::View>(QRectF(0, 0, 320, 60));
    view->add<GImageView>(QRectF(10, 10, 40, 40))
        ->loadImage(person.thumbnailURL, kit::Picture::named("default_head"));
    view->add<kit::Label>(QRectF(62, 10, 200, 20), person.disName, kit::font(14));
    view->add<kit::Label>(QRectF(62, 32, 240, 16), cellData["about_me"].toString(), kit::font(12),
                          kit::look::secondText);
    return view;
  }
};

class FansScreen : public ListScreen {
  std::shared_ptr<PagedList> makeList(QRectF frame) override { return kit::make<GTableViewV2>(frame); }
  QString heading() const override { return "People"; }
  Job ask(const Cursor& from, const QString&) override {
    return [from, me = protocol::userId()] {
      return ZRJsonCenter::vl_getPeopleListType("v2_user_getfans", me, from.number, from.offset, "");
    };
  }
  void showItems() override {
    auto people = std::static_pointer_cast<GTableViewV2>(list);
    people->resetCell();
    for (const QJsonValue& item : items) people->appendCell(std::make_shared<FanRow>(item.toObject()));
    people->reloadCell();
  }
};

class CommentsScreen : public ListScreen {
 public:
  QString post;

 private:
  std::shared_ptr<PagedList> makeList(QRectF frame) override { return kit::make<ExtendableTableView>(frame); }
  QString heading() const override { return "Comments"; }
  Job ask(const Cursor& from, const QString&) override {
    const QString last = from.isFirst() ? "0" : items.last()["id"].toString();
    return [post = post, last] { return ZRJsonCenter::vl_v2getcomment(post, "20", "0", "160", last); };
  }
  void showItems() override {
    std::vector<std::shared_ptr<kit::View>> views;
    for (const QJsonValue& item : items) {
      const CommentDataObject comment(item.toObject());
      const richtext::RichText text(comment.emojiContentStr, comment.emojiContentArr, 250, {.fontSize = 14});
      auto view = kit::make<kit::View>(QRectF(0, 0, 320, 36 + text.height()));
      view->add<kit::Label>(QRectF(15, 8, 200, 18), comment.user.display_name, kit::font(12), kit::look::accent);
      view->add<kit::Label>(QRectF(215, 8, 90, 18), records::age(comment.create_time), kit::font(12),
                            kit::look::hint);
      view->add<GEmojiLabel>(QPointF(15, 28), text);
      views.push_back(view);
    }
    std::static_pointer_cast<ExtendableTableView>(list)->refreshExtendTableWithData(views);
  }
  std::optional<double> heightForRow(int row, PagedList&) override {
    return std::static_pointer_cast<ExtendableTableView>(list)->rowView(row)->height();
  }
};
