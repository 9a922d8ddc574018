#include "messages/older/zr_msg_detail_view_controller.h"

#include "core/session_info.h"
#include "core/utilities.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "protocol/messages.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "shell/open.h"

using kit::localized;

ZRMsgDetailViewController::ZRMsgDetailViewController(const QString& userid, const QString& username)
    : userid_(userid), username_(username), talkers_(Talkers::with(userid, username)) {}

void ZRMsgDetailViewController::viewDidLoad() {
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(belowBar());
  list_->extendDelegate = kit::self(this);
  list_->setEndOfTable(true);
  list_->setFooter(nullptr);
  list_->setEmptyText(localized("TKN_MESSAGE_NONE_YET"), "message_nodata_dm.png");
  bar_ = view()->add<TalkBar>(
      TalkBar::Ways{.mentions = false, .hint = localized("TKN_MESSAGE_HINT"), .staysOpen = true});
  bar_->on_text = [this](const QString& text) { sendText(text); };
  bar_->on_move = [this](double barTop) {
    list_->setFrame({0, barBottom, list_->width(), barTop - barBottom});
    scrollListToBottom();
  };
  initBasicTitle(username_);
  initLeftButton();
  initRightFresh();
  list_->refreshTable(false);
}

void ZRMsgDetailViewController::rightClick() { list_->refreshTable(true); }

// Reading

bool ZRMsgDetailViewController::reloadTableWithData(const QString&) {
  load(0);
  return true;
}

void ZRMsgDetailViewController::load(int offset) {
  hideFreshButton(true);
  const auto ask = [offset = QString::number(offset), id = userid_] {
    return ZRJsonCenter::vl_v2message_conversation("20", offset, id);
  };
  screens::work(*this, ask, [this, isFirst = offset == 0](const Reply& reply) {
    hideFreshButton(false);
    if (reply.ok()) return show(MessageConversationDataObject(reply.data().toObject()), isFirst);
    list_->loadFailed();
    if (!list_->dataArray.empty()) screens::tellFailure(reply, "TKN_APPLICATION_NETWORKDISCONNECTED");
  });
}

/// The server lists the newest first, and counts a little over what is shown already.
void ZRMsgDetailViewController::show(const MessageConversationDataObject& page, bool isFirst) {
  talkers_ = Talkers::with(userid_, username_, page.other);
  if (isFirst) list_->dataArray = {sending_.begin(), sending_.end()};
  QSet<QString> known;
  for (const auto& row : list_->dataArray) known << reply::text(row->cellData, "id");
  for (const QJsonValue message : page.talkList)
    if (!known.contains(reply::text(message, "id")))
      list_->insterToFirstCell(std::make_shared<ZRMsgDetailCell>(message.toObject(), talkers_));
  hideMoreButton(page.havenextpage.toString("false") == "false");
  const double before = list_->contentSize().height();
  list_->reloadCell();
  if (isFirst) return scrollListToBottom();
  list_->setOffset({0, list_->contentSize().height() - before});
}

void ZRMsgDetailViewController::hideMoreButton(bool hide) {
  if (hide) return list_->replaceHeaderWithView(nullptr);
  if (list_->header()) return;
  auto header = kit::make<kit::View>(QRectF(0, 0, view()->width(), 56));
  auto button = header->add<kit::Button>(QRectF(8, 8, header->width() - 16, 40),
                                         [this] { load(int(list_->dataArray.size()) + 1); });
  button->setBackgroundImage(kit::Picture::named("msg_history_bg.png"));
  button->setTitle(localized("TKN_SHOW_HISTORY"));
  button->setTitleColor(kit::look::secondText);
  button->setFont(kit::font(14));
  list_->replaceHeaderWithView(header);
}

void ZRMsgDetailViewController::scrollListToBottom() { list_->setOffset({0, list_->range().bottom()}); }

// Writing

/// The message stands there at once. One that can't be sent goes back into the bar.
void ZRMsgDetailViewController::sendText(const QString& text) {
  const auto row =
      std::make_shared<ZRMsgDetailCell>(QJsonObject{{"sender_id", session().userID()},
                                                    {"content", text},
                                                    {"is_read", "True"},
                                                    {"create_time", ZRUtilities::getNowTimeByYearMonthDate()}},
                                        talkers_);
  list_->appendCell(row);
  sending_.push_back(row);
  list_->reloadCell();
  scrollListToBottom();
  shell::asynchronousOperationStatusBar(shell::Strip::Sending, localized("TKN_PRIVATEING"));
  const auto send = [text, id = userid_] { return ZRJsonCenter::vl_writeMessage(id, text); };
  account::work(send, [self = weak_from_this(), this, row, text](const Reply& reply) {
    using shell::Strip;
    const auto held = self.lock();
    if (held) std::erase(sending_, row);
    if (reply.ok()) return shell::asynchronousOperationStatusBar(Strip::Success, localized("TKN_PRIVATE"));
    const QString why = reply.message().isEmpty() ? localized("TKN_PRIVATE_FAIL") : reply.message();
    shell::asynchronousOperationStatusBar(Strip::Failure, why);
    if (!held) return;
    std::erase(list_->dataArray, row);
    list_->reloadCell();
    bar_->giveBack(text);
  });
}
