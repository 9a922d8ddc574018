#include "comments/zr_comment_list_controller.h"

#include "core/app_state.h"
#include "core/preference_manager.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "profile/open.h"
#include "protocol/command.h"
#include "protocol/comments.h"
#include "protocol/exchange.h"
#include "protocol/json_request.h"
#include "records/news.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "screens/talk_bar.h"

using kit::localized;

namespace {

constexpr auto firstPage = "10";

ListRows rowsOf(const QJsonArray& comments) {
  ListRows rows;
  for (const QJsonValue& comment : comments)
    rows.push_back(std::make_shared<GCommentListCellData>(comment.toObject(), false));
  return rows;
}

}  // namespace

ZRCommentListController::ZRCommentListController(const comments::About& about)
    : about_(about), answered_(about.replyTo), totleCommentNum_(about.total) {}

void ZRCommentListController::viewDidLoad() {
  PagedScreen::viewDidLoad();
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(belowBar());
  list_->separator = QColor();
  list_->setEmptyText(localized("TKN_NO_COMMENTS"), "message_nodata_comment.png");
  own(*list_);
  addBar();
  initBasicTitle(localized("TKN_COMMENT_LIST"));
  initLeftButton();
  if (about_.comments.isEmpty()) return start(*list_);
  show({.items = about_.comments, .rows = rowsOf(about_.comments), .isKept = true});
  const bool hasMore = about_.total > about_.comments.size();
  list_->setEndOfTable(!hasMore);
  if (hasMore) list_->loadMore();
}

void ZRCommentListController::addBar() {
  bar_ = view()->add<TalkBar>(TalkBar::Ways{.maxSeconds = appState().commentAudioLength,
                                            .typed = preferences().getShowSendTextView(),
                                            .hint = localized("TKN_WRITE_COMMENT")});
  bar_->on_text = [this](const QString& text) { sendText(text); };
  bar_->on_recording = [this](const voice::Recording& recording) { sendVoice(recording); };
  bar_->on_switch = [](bool typed) { preferences().setShowSendTextView(typed); };
  bar_->on_close_answer = [this] { answered_ = {}; };
  bar_->on_move = [this](double top) { list_->setFrame({0, list_->y(), list_->width(), top - list_->y()}); };
  bar_->answer(answered_.user.display_name);
}

void ZRCommentListController::viewDidAppear(bool animated) {
  PagedScreen::viewDidAppear(animated);
  if (std::exchange(about_.writes, false)) bar_->write();
}

void ZRCommentListController::viewWillDisappear(bool animated) {
  PagedScreen::viewWillDisappear(animated);
  screens::silence();
}

// Reading

ZRCommentListController::Job ZRCommentListController::ask(const Cursor& from, const QString&) {
  return [=, id = about_.placeId] {
    return ZRJsonCenter::vl_v2getcomment(id, from.isFirst() ? firstPage : from.number, from.offset, "PHOTO",
                                         from.sinceId.isEmpty() ? QString() : from.sinceId);
  };
}

ZRCommentListController::Reader ZRCommentListController::reader(const QString&) {
  return [](const QJsonValue& data) { return rowsOf(reply::list(data, "list")); };
}

void ZRCommentListController::show(const Page& page) {
  if (!page.isFurther) list_->resetCell();
  for (const auto& made : page.rows) {
    const auto row = std::static_pointer_cast<GCommentListCellData>(made);
    row->commentDelegate = kit::self(this);
    const bool isThere = std::ranges::any_of(list_->dataArray, [&](const auto& shown) {
      return reply::text(shown->cellData, "id") == row->commentData.commentId;
    });
    if (!isThere) list_->appendCell(row);  // newer ones push the older down a page
  }
  list_->reloadCell();
  if (page.isKept) return;
  if (reply::has(page.data, "total")) totleCommentNum_ = reply::integer(page.data, "total");
  if (!page.isFurther) tell();
}

void ZRCommentListController::failed(const Reply& reply, PagedList& list) {
  bar_->rest();
  PagedScreen::failed(reply, list);
}

void ZRCommentListController::extscrollViewWillBeginDragging(PagedList&) { bar_->rest(); }

/// The post shows its latest comments wherever it is seen.
void ZRCommentListController::tell() const {
  QJsonArray shown;
  for (const auto& row : list_->dataArray) shown << row->cellData;
  const int count = std::max(totleCommentNum_, int(shown.size()));
  postNews().tell({.id = about_.placeId, .comments = count, .latest = shown});
}

// One of them

void ZRCommentListController::didSelectRow(int row, PagedList&) {
  const auto comment = std::static_pointer_cast<GCommentListCellData>(list_->dataArray.at(size_t(row)));
  const CommentDataObject& about = comment->commentData;
  std::vector<screens::Choice> choices{
      {localized("TKN_MES_REPLY_COMMENT"),
       kit::guard(this, [this, comment] { doClickReplay(comment->cellData); })},
      {localized("TKN_HIS_HOMEPAGE"), [id = about.user.userId] { profile::openHomePage(id); }}};
  if (about.is_can_delete == "true")
    choices.push_back(
        {localized("TKN_DELETE_COMMENT"), kit::guard(this, [this, id = about.commentId] { remove(id); }), true});
  screens::choose(localized("TKN_TO__").replace("%@", about.user.display_name), choices);
}

void ZRCommentListController::remove(const QString& commentId) {
  screens::work(
      *this, [commentId] { return ZRJsonCenter::vl_removeComment(commentId); },
      [this, commentId](const Reply& reply) {
        if (!reply.ok() || !reply::flag(reply.data(), "is_success")) return screens::tellFailure(reply);
        const auto isIt = [&](const auto& row) { return reply::text(row->cellData, "id") == commentId; };
        if (std::erase_if(list_->dataArray, isIt) == 0) return;
        totleCommentNum_ = std::max(0, totleCommentNum_ - 1);
        list_->reloadCell();
        tell();
      });
}

// Joining in

void ZRCommentListController::doClickReplay(const QJsonObject& comment) {
  answered_ = CommentDataObject(comment);
  bar_->answer(answered_.user.display_name);
  bar_->write();
}

void ZRCommentListController::sendText(const QString& text) {
  screens::busy(
      *this,
      [text, id = about_.placeId, to = answered_] {
        if (to.user.userId.isNull()) return ZRJsonCenter::vl_v2addCommentWithContent(text, id, firstPage, "0");
        return ZRJsonCenter::vl_v2replyCommentWithContent(
            {text, id, firstPage, "0", to.user.userId, to.content, "true", "true", to.commentId});
      },
      [this, text](const Reply& reply) { sent(reply, text); });
}

void ZRCommentListController::sendVoice(const voice::Recording& recording) {
  QJsonObject data{{"place_id", about_.placeId},
                   {"audio_length", QString::number(recording.seconds)},
                   {"user_id", protocol::userId()},
                   {"num", firstPage},
                   {"offset", "0"}};
  if (!bar_->mentions().isEmpty()) data["content"] = bar_->mentions();
  const bool isReply = !answered_.user.userId.isNull();
  if (isReply) {
    data["reply_user_id"] = answered_.user.userId;
    data["old_content"] = answered_.content;
    if (!answered_.commentId.isNull()) data["comment_id"] = answered_.commentId;
  }
  const QByteArray envelope = protocol::jsonText(protocol::envelope(
      protocol::Order::SidHeadersData, isReply ? "v2_place_replycomment" : "v2_place_comment", data));
  screens::busy(
      *this,
      [envelope, sound = ZRJSONRequest::Recording::read(recording.name)] {
        return ZRJSONRequest().invokeServiceSound("222", sound, envelope);
      },
      [this](const Reply& reply) { sent(reply, {}); });
}

void ZRCommentListController::sent(const Reply& reply, const QString& text) {
  if (!reply.ok()) {
    bar_->giveBack(text);
    return screens::tellFailure(reply, "TKN_SEND_COMMENTFAIL");
  }
  const QJsonObject first = reply::object(reply.data(), "Comments");
  if (!reply::has(first, "list")) return startAnew(*list_);
  takeFirst(*list_, first);
  list_->scrollToTop(true);
}
