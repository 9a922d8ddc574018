#include "messages/message_private_detail_view_controller.h"

#include "core/app_state.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "messages/outbox.h"
#include "messages/private_messages.h"
#include "messages/zr_db_manager.h"
#include "protocol/messages.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/questions.h"

namespace {

constexpr double patience = 10;                  // seconds that a voice message may take
constexpr qsizetype atOnce = 30;                 // more than a screen of them
constexpr auto barKey = "MessageKeyBoradState";  // "1": the user types, else they talk

std::vector<std::shared_ptr<PMTalkingCell>> rowsOf(const QJsonArray& messages,
                                                   const std::shared_ptr<const Talkers>& talkers) {
  std::vector<std::shared_ptr<PMTalkingCell>> rows;
  qint64 place = 0;
  for (const QJsonValue message : messages) {
    rows.push_back(std::make_shared<PMTalkingCell>(message.toObject(), talkers));
    place = rows.back()->place = std::max(place, rows.back()->place);  // one without a number stays where it came
  }
  return rows;
}

PMTalkingCell& at(const std::shared_ptr<GDataObjectV2>& row) { return static_cast<PMTalkingCell&>(*row); }

/// In the order of the conversation, then of writing.
bool isBefore(const std::shared_ptr<GDataObjectV2>& one, const std::shared_ptr<GDataObjectV2>& other) {
  return std::pair(at(one).place, at(one).number) < std::pair(at(other).place, at(other).number);
}

bool isSame(const std::shared_ptr<GDataObjectV2>& one, const std::shared_ptr<GDataObjectV2>& other) {
  const bool isKnown = at(one).number || messages::place(at(one).cellData);
  return isKnown && !isBefore(one, other) && !isBefore(other, one);
}

}  // namespace

/// What this device knows of the conversation.
struct MessagePrivateDetailViewController::Kept {
  std::shared_ptr<const Talkers> talkers;
  QJsonArray older;  // still to be laid out
  Rows rows;
  std::vector<UnsentMessage> unsent;
};

MessagePrivateDetailViewController::MessagePrivateDetailViewController(const QString& userid,
                                                                       const QString& username)
    : user_(session().userID()), userid_(userid), username_(username), talkers_(Talkers::with(userid, username)) {}

/// However the user left: all has been read.
MessagePrivateDetailViewController::~MessagePrivateDetailViewController() {
  if (!isViewLoaded()) return;
  account::work([user = user_, id = userid_] { ZRDBManager::of(user)->removeNewIconWithPeopleId(id); },
                [id = userid_] {
                  if (const auto messages = PrivateMessages::current()) messages->recount();
                  messageNews().tell({.personId = id});
                });
}

void MessagePrivateDetailViewController::viewDidLoad() {
  SetVersion7BgColor();
  addList();
  addBar();
  initBasicTitle(username_);
  initLeftButton();
  hurry_ = PrivateMessages::hurry();
  listening_ = messageNews().add([this](const MessageNews& news) { hear(news); });

  const auto read = [user = user_, id = userid_, name = username_] {
    const auto database = ZRDBManager::of(user);
    const PMUserDB talk = database->getPeopleById(id);
    const UserDataObject known(reply::object(talk.userdata, "contact_summary"));
    Kept kept{.talkers = Talkers::with(id, name, known), .older = talk.content};
    QJsonArray newest;
    while (!kept.older.isEmpty() && newest.size() < atOnce)
      newest.prepend(kept.older.takeAt(kept.older.size() - 1));
    kept.rows = rowsOf(newest, kept.talkers);
    kept.unsent = database->getUnsent();
    std::erase_if(kept.unsent, [&](const UnsentMessage& message) { return message.receiverId != id; });
    return kept;
  };
  screens::work(*this, read, [this](const Kept& kept) { showKept(kept); });
}

void MessagePrivateDetailViewController::viewDidAppear(bool animated) {
  ZRController::viewDidAppear(animated);
  if (std::exchange(writesAtOnce_, false)) bar_->write();
}

void MessagePrivateDetailViewController::viewWillDisappear(bool animated) {
  ZRController::viewWillDisappear(animated);
  screens::silence();
}

void MessagePrivateDetailViewController::addList() {
  list_ = view()->add<GTableViewV2>(belowBar());
  list_->extendDelegate = kit::self(this);
  list_->bolUseCellBuffer = true;
  list_->setEndOfTable(true);
  list_->setFooter(nullptr);
  list_->setEmptyText(kit::localized("TKN_MESSAGE_NONE_YET"), "message_nodata_dm.png");
}

void MessagePrivateDetailViewController::addBar() {
  const bool types = preferences().getStringWithKey(barKey) == "1";
  bar_ = view()->add<TalkBar>(TalkBar::Ways{.maxSeconds = appState().commentAudioLength,
                                            .mentions = false,
                                            .typed = types,
                                            .hint = kit::localized("TKN_MESSAGE_HINT"),
                                            .staysOpen = true});
  bar_->on_text = [this](const QString& text) { sendText(text); };
  bar_->on_recording = [this](const voice::Recording& recording) { sendVoice(recording); };
  bar_->on_switch = [](bool typed) { preferences().setStringWithKey(QString(typed ? "1" : "0"), barKey); };
  bar_->on_move = [this](double barTop) {
    const bool isLess = barTop - barBottom < list_->frame().height();
    list_->setFrame({0, barBottom, list_->width(), barTop - barBottom});
    if (isLess) scrollListToBottom();
  };
  writesAtOnce_ = types;
}

void MessagePrivateDetailViewController::extscrollViewWillBeginDragging(PagedList&) { bar_->rest(); }

// What is shown

/// The last ones at once; those above them as soon as they are laid out, while the user reads.
void MessagePrivateDetailViewController::showKept(const Kept& kept) {
  talkers_ = kept.talkers;
  Rows rows = kept.rows;
  for (UnsentMessage message : kept.unsent) {
    const auto ended = ended_.find(message.number);  // it may have since it was read
    if (ended != ended_.end() && !*ended) continue;
    message.hasFailed = message.hasFailed || ended != ended_.end();
    rows.push_back(std::make_shared<PMTalkingCell>(message, talkers_));
  }
  if (!rows.empty()) insert(rows, Then::ScrollDown);
  if (kept.rows.empty()) return list_->refreshTable(false);
  if (kept.older.isEmpty()) return getUserData();
  comingFrom_ = messages::place(kept.older.first());
  take(kept.older, Then::Stay);
}

void MessagePrivateDetailViewController::take(const QJsonArray& messages, Then then) {
  screens::work(
      *this, [messages, talkers = talkers_] { return rowsOf(messages, talkers); },
      [this, then](const Rows& rows) {
        const bool isRestOfKept = !rows.empty() && at(rows.front()).place <= comingFrom_;
        if (isRestOfKept) comingFrom_ = 0;
        insert(rows, then);
        if (isRestOfKept) getUserData();
      });
}

void MessagePrivateDetailViewController::insert(const Rows& rows, Then then) {
  if (rows.empty()) return reload(then);
  auto& shown = list_->dataArray;
  const auto place = std::upper_bound(shown.begin(), shown.end(), rows.front(), isBefore);
  const bool isBlock = (place == shown.begin() || isBefore(*std::prev(place), rows.front())) &&
                       (place == shown.end() || isBefore(rows.back(), *place));
  const auto middle = shown.insert(isBlock ? place : shown.end(), rows.begin(), rows.end());
  if (!isBlock) {  // some are between those that show, or show already
    std::inplace_merge(shown.begin(), middle, shown.end(), isBefore);
    shown.erase(std::unique(shown.begin(), shown.end(), isSame), shown.end());
  }
  for (const Row& row : rows)
    if (row->number) row->on_failed = kit::guard(this, [this, number = row->number] { offer(number); });
  // What was known already mustn't take away what is being touched.
  if (list_->_loadState() != PagedList::Idle || !std::ranges::equal(shown, list_->cellDataArray())) reload(then);
}

/// Those that belong further up than the conversation has been loaded come with their page: alone they would hide
/// that others are missing between.
void MessagePrivateDetailViewController::insertNews(Rows rows, Then then) {
  const auto& shown = list_->dataArray;
  const bool isWhole = list_->headerView()->isHidden() || shown.empty() || at(shown.front()).number;
  const auto isFurtherUp = [&](const Row& row) {
    return comingFrom_ ? row->place < comingFrom_ : isBefore(row, shown.front());
  };
  if (!isWhole) std::erase_if(rows, isFurtherUp);
  insert(rows, then);
}

/// What comes in above leaves what the user reads where it is.
void MessagePrivateDetailViewController::reload(Then then) {
  const double before = list_->contentSize().height();
  const QPointF offset = list_->offset();
  list_->reloadCell();
  const double grown = list_->contentSize().height() - before;
  if (then == Then::Stay && grown != 0) list_->setOffset(offset + QPointF(0, grown));
  if (then == Then::ScrollDown && !list_->isDragging() && !list_->isDecelerating()) scrollListToBottom();
}

void MessagePrivateDetailViewController::scrollListToBottom(bool animated) {
  list_->setOffset({0, list_->range().bottom()}, animated);
}

// The server's part of it

/// What is kept may be only the last word, or miss what was written on another device. From now on there is a
/// conversation on this device, and the server knows that it has been read.
void MessagePrivateDetailViewController::getUserData() {
  const bool unasked = !list_->dataArray.empty();
  const auto load = [user = user_, id = userid_, name = username_, unasked] {
    Reply page;
    const auto database = ZRDBManager::of(user);
    for (int tries = 0; tries < 3; ++tries) {
      const int edition = database->edition();
      page = ZRJsonCenter::vl_v2message_conversation("20", "0", id, unasked);
      if (!page.ok()) break;
      const auto kept = database->insertPage(PMUserDB::ofPage(page.data(), id, name), edition);
      if (kept != ZRDBManager::Page::Old) break;
    }
    return page;
  };
  screens::work(*this, load, [this](const Reply& page) {
    const bool isWaitedFor = list_->_loadState() != PagedList::Idle;
    const bool isAtEnd = list_->offset().y() >= list_->range().bottom() - 1;
    if (page.ok() || isWaitedFor) takePage(page, isAtEnd ? Then::ScrollDown : Then::Stay);
  });
}

bool MessagePrivateDetailViewController::reloadTableWithData(const QString&) {
  qint64 oldest = 0;
  for (const auto& row : list_->dataArray)
    if (!at(row).number && (oldest = at(row).place) > 0) break;
  if (oldest == 0) return getUserData(), true;
  screens::work(
      *this,
      [since = QString::number(oldest), id = userid_] {
        return ZRJsonCenter::vl_v2message_conversationwithsinceid(since, id);
      },
      [this](const Reply& page) { takePage(page, Then::Stay); });
  return true;
}

void MessagePrivateDetailViewController::takePage(const Reply& page, Then then) {
  if (!page.ok()) {
    list_->loadFailed();
    if (!list_->cellDataArray().empty()) screens::tellFailure(page, "TKN_APPLICATION_NETWORKDISCONNECTED");
    return;
  }
  if (reply::has(page.data(), "contact_summary"))
    talkers_ = Talkers::with(userid_, username_, UserDataObject(reply::object(page.data(), "contact_summary")));
  if (reply::text(page.data(), "havenextpage", "false") == "false") list_->removeFreshHeader();
  take(messages::reversed(reply::list(page.data(), "list")), then);
}

// What the user writes

void MessagePrivateDetailViewController::sendText(const QString& text) {
  const UnsentMessage message = Outbox::send({.receiverId = userid_, .receiverName = username_, .content = text});
  insert({std::make_shared<PMTalkingCell>(message, talkers_)}, Then::ScrollDown);
  scrollListToBottom(true);  // also from a list that still moves
}

void MessagePrivateDetailViewController::sendVoice(const voice::Recording& recording) {
  addHUD();
  voice_ = Outbox::send({.receiverId = userid_,
                         .receiverName = username_,
                         .audioLength = recording.seconds,
                         .fileName = recording.name});
  patience_ = kit::after(patience, kit::guard(this, [this] { showVoice(); }));
}

/// Sent or not: what takes long doesn't keep the user from going on.
void MessagePrivateDetailViewController::showVoice() {
  patience_.cancel();
  removeHUD();
  insert({std::make_shared<PMTalkingCell>(*std::exchange(voice_, {}), talkers_)}, Then::ScrollDown);
}

void MessagePrivateDetailViewController::offer(qint64 number) {
  screens::choose(kit::localized("TKN_SENDMESSAGE_FAIL"),
                  {{kit::localized("TKN_SEND_AGAIN"), kit::guard(this, [this, number] { sendAgain(number); })},
                   {kit::localized("TKN_DELETE"), kit::guard(this, [this, number] { drop(number); }), true}});
}

bool MessagePrivateDetailViewController::goesOutAgain(qint64 number) {
  ended_.remove(number);
  const Row row = unsent(number);
  if (!row || !std::exchange(row->hasFailed, false)) return false;
  reload(Then::Stay);
  return true;
}

void MessagePrivateDetailViewController::sendAgain(qint64 number) {
  if (goesOutAgain(number)) Outbox::sendAgain(userid_, number);
}

void MessagePrivateDetailViewController::drop(qint64 number) {
  const Row row = unsent(number);
  if (!row || !row->hasFailed) return;
  Outbox::drop(number);
  std::erase(list_->dataArray, row);
  reload(Then::Stay);
}

MessagePrivateDetailViewController::Row MessagePrivateDetailViewController::unsent(qint64 number) const {
  for (auto row = list_->dataArray.rbegin(); row != list_->dataArray.rend() && at(*row).number; ++row)
    if (at(*row).number == number) return std::static_pointer_cast<PMTalkingCell>(*row);
  return nullptr;
}

// What becomes of it, and what others write

void MessagePrivateDetailViewController::hear(const MessageNews& news) {
  if (news.personId != userid_) return;
  if (news.isTriedAgain) return void(goesOutAgain(news.number));
  if (news.number) return ended(news);
  screens::work(
      *this, [messages = news.messages, talkers = talkers_] { return rowsOf(messages, talkers); },
      [this](const Rows& rows) {
        if (!rows.empty()) insertNews(rows, Then::ScrollDown);
      });
}

void MessagePrivateDetailViewController::ended(const MessageNews& news) {
  if (voice_ && voice_->number == news.number) showVoice();
  const Row row = unsent(news.number);
  ended_[news.number] = !news.failure.isNull();
  if (news.failure.isNull()) {
    std::erase(list_->dataArray, row);
    return insertNews(rowsOf(news.messages, talkers_), Then::Stay);
  }
  screens::showToast(news.failure);
  if (!row) return;
  row->hasFailed = true;
  reload(Then::Stay);
}
