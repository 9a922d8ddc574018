#pragma once

#include "protocol/comments.h"
#include "protocol/people.h"
#include "protocol/posts.h"
#include "records/comment_data_object.h"
#include "records/people_data_object.h"
#include "records/place_data_object.h"
#include "richtext/emoji_label.h"
#include "screens/extendable_table_view.h"
#include "screens/extendable_table_view_v2.h"
#include "screens/g_image_view.h"
#include "screens/g_table_view_v2.h"
#include "screens/zr_controller.h"

/// Screens as the product has them, one for each kind of list: they load page by page and keep the first.
class ListScreen : public ZRController, public ExtendableTableViewDelegate {
 public:
  std::shared_ptr<PagedList> list;
  QJsonArray items;
  int loads = 0;

  bool reloadTableWithData(const QString&) override {
    getContent({{"saveid", className()}, {"refresh", "yes"}, {"offset", "0"}});
    return true;
  }
  bool loadMoreTableFrom(const QString& first, const QString& number, const QString&) override {
    getContent({{"append", "yes"}, {"offset", first}, {"num", number}});
    return true;
  }

 protected:
  virtual std::shared_ptr<PagedList> makeList(QRectF) = 0;
  virtual QString heading() const = 0;
  virtual void show() = 0;
  virtual QJsonArray itemsOf(const QJsonValue& data) const { return reply::list(data, "list"); }

  void viewDidLoad() override {
    SetVersion7BgColor();
    list = makeList({0, 65, 320, 503});
    list->extendDelegate = std::static_pointer_cast<ListScreen>(shared_from_this());
    view()->addSubview(list);
    initBasicTitle(heading());
    initLeftButton();
    getContent({{"saveid", className()}, {"offset", "0"}});
  }
  bool dataLoadFinished(const Reply& answer, const QJsonObject& request) override {
    ++loads;
    if (!answer.ok()) {
      list->loadNormalStatus();
      if (auto posts = std::dynamic_pointer_cast<ExtendableTableViewV2>(list)) posts->resetGetMoreStatus();
      return false;
    }
    if (!request.contains("append")) items = {};
    const QJsonArray page = itemsOf(answer.data());
    for (const QJsonValue& item : page) items.append(item);
    list->setEndOfTable(page.size() < 20);
    return true;
  }
  void freshView(const QJsonObject&) override {
    show();
    if (!isDataFromWeb) list->refreshTable(false);
  }
};

class PostsScreen : public ListScreen {
  std::shared_ptr<PagedList> makeList(QRectF frame) override { return kit::make<ExtendableTableViewV2>(frame); }
  QString heading() const override { return "Posts"; }
  Job getDataFromWeb(const QJsonObject& request) override {
    return [from = request["offset"].toString()] { return ZRJsonCenter::vl_focusHotOneDayWithCount("20", from); };
  }
  QJsonArray itemsOf(const QJsonValue& data) const override { return reply::list(data, "data"); }
  void show() override {
    ListRows rows;
    for (const QJsonValue& item : items) rows.push_back(std::make_shared<PlaceDataObject>(item.toObject()));
    list->refreshExtendTableWithData(rows);
  }
  std::shared_ptr<kit::View> viewForHeaderInSection(int section, PagedList&) override {
    return std::static_pointer_cast<PlaceDataObject>(list->cellDataArray()[size_t(section)])->topView();
  }
};

struct PersonRow : GDataObjectV2 {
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

class PeopleScreen : public ListScreen {
  std::shared_ptr<PagedList> makeList(QRectF frame) override { return kit::make<GTableViewV2>(frame); }
  QString heading() const override { return "People"; }
  Job getDataFromWeb(const QJsonObject& request) override {
    return [from = request["offset"].toString(), me = protocol::userId()] {
      return ZRJsonCenter::vl_getPeopleListType("v2_user_getfans", me, "20", from, "");
    };
  }
  void show() override {
    auto people = std::static_pointer_cast<GTableViewV2>(list);
    people->resetCell();
    for (const QJsonValue& item : items) people->appendCell(std::make_shared<PersonRow>(item.toObject()));
    people->reloadCell();
  }
};

class CommentsScreen : public ListScreen {
 public:
  QString post;

 private:
  std::shared_ptr<PagedList> makeList(QRectF frame) override { return kit::make<ExtendableTableView>(frame); }
  QString heading() const override { return "Comments"; }
  Job getDataFromWeb(const QJsonObject& request) override {
    const QString last = request.contains("append") ? items.last()["id"].toString() : "0";
    return [post = post, last] { return ZRJsonCenter::vl_v2getcomment(post, "20", "0", "160", last); };
  }
  void show() override {
    std::vector<std::shared_ptr<kit::View>> views;
    for (const QJsonValue& item : items) {
      const CommentDataObject comment(item.toObject());
      const richtext::RichText text(comment.emojiContentStr, comment.emojiContentArr, 250, {.fontSize = 14});
      auto view = kit::make<kit::View>(QRectF(0, 0, 320, 36 + text.height()));
      view->add<kit::Label>(QRectF(15, 8, 200, 18), comment.user.display_name, kit::font(12), kit::look::accent);
      view->add<kit::Label>(QRectF(215, 8, 90, 18), comment.create_time, kit::font(12), kit::look::hint);
      view->add<GEmojiLabel>(QPointF(15, 28), text);
      views.push_back(view);
    }
    std::static_pointer_cast<ExtendableTableView>(list)->refreshExtendTableWithData(views);
  }
  std::optional<double> heightForRow(int row, PagedList&) override {
    return std::static_pointer_cast<ExtendableTableView>(list)->rowView(row)->height();
  }
};
