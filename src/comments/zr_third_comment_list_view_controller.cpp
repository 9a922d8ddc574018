#include "comments/zr_third_comment_list_view_controller.h"

#include "comments/say_once.h"
#include "core/cached_lists.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "login/open.h"
#include "protocol/comments.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "screens/talk_bar.h"

using kit::localized;

ZRThirdCommentListViewController::ZRThirdCommentListViewController(const comments::Outside& about)
    : about_(about), sinaTotalNum_(about.count) {}

void ZRThirdCommentListViewController::viewDidLoad() {
  PagedScreen::viewDidLoad();
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(QRectF(0, 65, kit::screenWidth, 0));
  endListAt(view()->height());
  list_->setEmptyText(localized("TKN_NO_COMMENTS"), "message_nodata_comment.png");
  own(*list_);
  initBasicTitle(localized(isSina() ? "TKN_ALL_WEIBO_COMMENTS" : "TKN_ALL_QQ_WEIBO_COMMENTS"));
  initLeftButton();
  start(*list_);
}

void ZRThirdCommentListViewController::viewDidAppear(bool animated) {
  PagedScreen::viewDidAppear(animated);
  const QJsonObject replyTo = std::exchange(about_.replyTo, {});
  if (!replyTo.isEmpty()) doClickReplay(replyTo);
}

void ZRThirdCommentListViewController::endListAt(double bottom) {
  list_->setFrame({0, list_->y(), list_->width(), bottom - list_->y()});
}

/// The post shows how many there are.
void ZRThirdCommentListViewController::back() {
  const auto screen = about_.screen.lock();
  if (screen && sinaTotalNum_ > 0)
    screen->updateSinaNum(QString::number(sinaTotalNum_), about_.placeId, about_.service);
  PagedScreen::back();
}

// Reading

ZRThirdCommentListViewController::Job ZRThirdCommentListViewController::ask(const Cursor& from, const QString&) {
  return [=, id = about_.placeId, service = about_.service] {
    return ZRJsonCenter::vl_v2_place_thirdcommentslist(id, from.isFirst() ? "10" : from.number, from.offset,
                                                       service);
  };
}

ZRThirdCommentListViewController::Reader ZRThirdCommentListViewController::reader(const QString&) {
  return [](const QJsonValue& data) {
    ListRows rows;
    for (const QJsonValue& comment : reply::list(data, "list"))
      rows.push_back(std::make_shared<GCommentListCellData>(comment.toObject(), true));
    return rows;
  };
}

void ZRThirdCommentListViewController::show(const Page& page) {
  if (!page.isFurther) list_->resetCell();
  for (const auto& made : page.rows) {
    const auto row = std::static_pointer_cast<GCommentListCellData>(made);
    row->commentDelegate = kit::self(this);
    if (!list_->shows(reply::text(row->cellData, "id"))) list_->appendCell(row);  // pages shift as others write
  }
  list_->reloadCell();
  sinaTotalNum_ = std::max(sinaTotalNum_, reply::integer(page.data, "total"));
}

void ZRThirdCommentListViewController::doClickHeadPic(const QJsonObject& comment) {
  screens::openWebPage(reply::text(comment, "weibo_url"));
}

// Answering

void ZRThirdCommentListViewController::doClickReplay(const QJsonObject& comment) {
  replayCellData_ = comment;
  if (!lists::linkedServices().contains(isSina() ? "sina2" : "qq2")) return askToLink();
  if (!bar_) {
    bar_ = view()->add<TalkBar>(TalkBar::Ways());
    bar_->on_text = [this](const QString& text) { send(text); };
    bar_->on_close_answer = [this] { closeReply(); };
    bar_->on_move = [this](double top) { endListAt(top); };
  }
  bar_->answer(reply::text(comment, "third_user_name", ""));
  bar_->write();
}

void ZRThirdCommentListViewController::closeReply() {
  replayCellData_ = {};
  bar_->rest();
  std::exchange(bar_, nullptr)->removeFromSuperview();
  endListAt(view()->height());
}

void ZRThirdCommentListViewController::extscrollViewWillBeginDragging(PagedList&) {
  if (bar_) bar_->rest();
}

void ZRThirdCommentListViewController::askToLink() {
  const QString name = localized(isSina() ? "TKN_LOGIN_SINA" : "TKN_LOGIN_QQ");
  const login::Link link{.service = isSina() ? "sina2" : "qq2", .name = name};
  screens::ask(localized("TKN_THIRD_COMMENTLIST_NOCONNECTED").replace("%@", name),
               kit::guard(this, [link] { login::openLink(link, {}); }),
               {.yes = "TKN_THIRD_COMMENTLIST_NOCONNECtED_OK"});
}

void ZRThirdCommentListViewController::send(const QString& text) {
  const auto part = [this](const char* key) { return reply::text(replayCellData_, key, ""); };
  const auto reply = [text, post = part("link_id"), comment = part("comment_id"), id = about_.placeId,
                      service = about_.service] {
    return ZRJsonCenter::vl_v2_place_replythirdcomment(text, post, comment, id, service);
  };
  const auto isIt = [text, known = list_->ids()](const QJsonValue& comment) {
    return !known.contains(reply::text(comment, "id")) && reply::text(comment, "content") == text;
  };
  screens::change(
      *this, [reply, newest = ask({}, {}), isIt] { return comments::sayOnce(reply, newest, isIt); },
      [this, text](const Reply& reply) {
        if (reply.ok() && reply::flag(reply.data(), "is_success")) {
          screens::showToast(localized("TKN_REPLY"));
          return startAnew(*list_);
        }
        if (bar_) bar_->giveBack(text);
        screens::tellFailure(reply, "TKN_SEND_COMMENTFAIL");
      });
}
