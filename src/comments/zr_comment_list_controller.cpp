#include "comments/zr_comment_list_controller.h"

#include "comments/say_once.h"
#include "comments/unsent.h"
#include "comments/unsent_voice.h"
#include "core/app_state.h"
#include "core/preference_manager.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "profile/open.h"
#include "protocol/command.h"
#include "protocol/comments.h"
#include "protocol/exchange.h"
#include "records/news.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/phrase_panel.h"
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

/// The posts to which a typed comment is on its way.
QSet<QString>& underWay() {
  static account::OfUser<QSet<QString>> posts;
  return posts.value;
}

}  // namespace

ZRCommentListController::ZRCommentListController(const comments::About& about)
    : about_(about), answered_(about.replyTo), totleCommentNum_(about.total) {}

void ZRCommentListController::viewDidLoad() {
  PagedScreen::viewDidLoad();
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(belowBar());
  list_->setEmptyText(localized("TKN_NO_COMMENTS"), "message_nodata_comment.png");
  own(*list_);
  addBar();
  initBasicTitle(localized("TKN_COMMENT_LIST"));
  initLeftButton();
  if (!about_.comments.isEmpty())
    show({.items = about_.comments, .rows = rowsOf(about_.comments), .isKept = true});
  start(*list_);
}

void ZRCommentListController::addBar() {
  bar_ = view()->add<TalkBar>(TalkBar::Ways{.maxSeconds = appState().commentAudioLength,
                                            .typed = preferences().getShowSendTextView(),
                                            .hint = localized("TKN_WRITE_COMMENT")});
  bar_->on_text = [this](const QString& text) { say({.text = text, .answered = answered_}); };
  bar_->on_recording = [this](const voice::Recording& recording) {
    say({bar_->mentions(), ZRJSONRequest::Recording::read(recording.name), recording.seconds, answered_});
  };
  bar_->on_switch = [](bool typed) { preferences().setShowSendTextView(typed); };
  bar_->on_close_answer = [this] { answered_ = {}; };
  bar_->on_move = [this](double top) { placeAbove(top); };
  const Draft draft = drafts().take(about_.placeId);
  if (answered_.user.userId.isNull()) answered_ = draft.answered;
  bar_->answer(answered_.user.display_name);
  bar_->giveBack(draft.text);
  keepVoice(draft.voice);
  hasUnsent_ = draft.text.isEmpty() && !underWay().contains(about_.placeId) &&
               !UnsentComment::of(protocol::userId(), about_.placeId).text.isEmpty();
  screens::work(*this, PhrasePanel::phrases, [this](const QStringList& phrases) { bar_->offerPhrases(phrases); });
}

void ZRCommentListController::placeAbove(double bar) {
  if (unsent_) unsent_->setFrame({0, bar -= UnsentVoice::high, unsent_->width(), UnsentVoice::high});
  list_->setFrame({0, list_->y(), list_->width(), bar - list_->y()});
}

void ZRCommentListController::viewDidAppear(bool animated) {
  PagedScreen::viewDidAppear(animated);
  if (std::exchange(about_.writes, false)) bar_->write();
}

void ZRCommentListController::viewWillDisappear(bool animated) {
  PagedScreen::viewWillDisappear(animated);
  screens::silence();
  keepDraft();
}

QHash<QString, ZRCommentListController::Draft>& ZRCommentListController::drafts() {
  static account::OfUser<QHash<QString, Draft>> drafts;
  return drafts.value;
}

void ZRCommentListController::keepDraft() {
  if (bar_->text().isEmpty() && !hasUnsent_ && !underWay().contains(about_.placeId))
    UnsentComment().keep(protocol::userId(), about_.placeId);
  if (bar_->text().isEmpty() && !unsentVoice_) return void(drafts().remove(about_.placeId));
  drafts()[about_.placeId] = {bar_->text(), unsentVoice_, answered_};
}

/// The program ended before the answer came.
void ZRCommentListController::lookForUnsent(const QJsonArray& newest) {
  if (!std::exchange(hasUnsent_, false)) return;
  const QString me = protocol::userId();
  const UnsentComment before = UnsentComment::of(me, about_.placeId);
  if (before.isAmong(newest, me)) return UnsentComment().keep(me, about_.placeId);
  if (answered_.user.userId.isNull() && !before.answered.user.userId.isNull()) {
    answered_ = before.answered;
    bar_->answer(answered_.user.display_name);
  }
  bar_->giveBack(before.text);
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
    if (!list_->shows(row->commentData.commentId))
      list_->appendCell(row);  // newer ones push the older down a page
  }
  list_->reloadCell();
  if (page.isKept) return;
  if (reply::has(page.data, "total")) totleCommentNum_ = reply::integer(page.data, "total");
  if (page.isFurther) return;
  tell();
  lookForUnsent(page.items);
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

std::function<Reply()> ZRCommentListController::sending(const Said& said) const {
  const CommentDataObject& to = said.answered;
  const bool isReply = !to.user.userId.isNull();
  if (said.seconds == 0)
    return [text = said.text, id = about_.placeId, to, isReply] {
      if (!isReply) return ZRJsonCenter::vl_v2addCommentWithContent(text, id, firstPage, "0");
      return ZRJsonCenter::vl_v2replyCommentWithContent(
          {text, id, firstPage, "0", to.user.userId, to.content, "true", "true", to.commentId});
    };
  QJsonObject data{{"place_id", about_.placeId},
                   {"audio_length", QString::number(said.seconds)},
                   {"user_id", protocol::userId()},
                   {"num", firstPage},
                   {"offset", "0"}};
  if (!said.text.isEmpty()) data["content"] = said.text;
  if (isReply) {
    data["reply_user_id"] = to.user.userId;
    data["old_content"] = to.content;
    if (!to.commentId.isNull()) data["comment_id"] = to.commentId;
  }
  const QByteArray envelope = protocol::jsonText(protocol::envelope(
      protocol::Order::SidHeadersData, isReply ? "v2_place_replycomment" : "v2_place_comment", data));
  return [envelope, voice = said.voice] { return ZRJSONRequest().invokeServiceSound("222", voice, envelope); };
}

void ZRCommentListController::say(const Said& said) {
  if (said.seconds == 0) {
    const auto& shown = list_->dataArray;
    const QString newest = shown.empty() ? QString() : reply::text(shown.front()->cellData, "id");
    if (!hasUnsent_) UnsentComment{said.text, said.answered, newest}.keep(protocol::userId(), about_.placeId);
    underWay().insert(about_.placeId);
  }
  const auto isIt = [said, known = list_->ids(), me = protocol::userId()](const QJsonValue& comment) {
    return reply::text(comment["User"], "id") == me && !known.contains(reply::text(comment, "id")) &&
           reply::text(comment, "content", "").trimmed() == said.text.trimmed() &&
           reply::integer(comment, "audio_length") == said.seconds;
  };
  screens::change(
      *this, [send = sending(said), newest = ask({}, {}), isIt] { return comments::sayOnce(send, newest, isIt); },
      [this, said](const Reply& reply) { sent(reply, said); });
}

void ZRCommentListController::sent(const Reply& reply, const Said& said) {
  if (said.seconds == 0) {
    underWay().remove(about_.placeId);
    const bool isKept = UnsentComment::of(protocol::userId(), about_.placeId).text == said.text;  // or a later one
    if (reply.ok() && isKept) UnsentComment().keep(protocol::userId(), about_.placeId);
  }
  if (!reply.ok()) {
    said.seconds > 0 ? keepVoice(said) : bar_->giveBack(said.text);
    if (!isAppeared()) keepDraft();
    return screens::tellFailure(reply, "TKN_SEND_COMMENTFAIL");
  }
  const QJsonObject first = reply::object(reply.data(), "Comments");
  if (!reply::has(first, "list")) return startAnew(*list_);
  takeFirst(*list_, first);
  list_->scrollToTop(true);
}

/// A new one takes the place of the one before; none: there is nothing left to send.
void ZRCommentListController::keepVoice(const std::optional<Said>& said) {
  if (const auto before = std::exchange(unsent_, nullptr)) before->removeFromSuperview();
  unsentVoice_ = said;
  if (said)
    unsent_ = view()->add<UnsentVoice>(
        said->seconds,
        [this] {
          const Said again = *unsentVoice_;
          keepVoice({});
          say(again);
        },
        [this] { keepVoice({}); });
  bar_->place();
}
