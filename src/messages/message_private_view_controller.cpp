#include "messages/message_private_view_controller.h"

#include "core/session_info.h"
#include "kit/self.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "messages/message_news.h"
#include "messages/open.h"
#include "messages/outbox.h"
#include "messages/private_messages.h"
#include "messages/zr_db_manager.h"
#include "people/open.h"
#include "protocol/messages.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "screens/view_extras.h"
#include "voice/voice.h"

using kit::localized;

void MessagePrivateViewController::viewDidLoad() {
  BaseViewController::viewDidLoad();
  SetVersion7BgColor();
  list_ = view()->add<GTableViewV2>(belowBar());
  list_->extendDelegate = kit::self(this);
  list_->removeFreshHeader();
  list_->setEndOfTable(true);
  list_->replaceHeaderWithView(makeHeader());
  list_->setEmptyText(localized("TKN_MESSAGE_NODATA_DM"), "message_nodata_dm.png");
  initBasicTitle(localized("TKN_LEFT_PRIVATE_MESSAGE"));
  listening_ = messageNews().add([this](const MessageNews&) { refreshPage(); });
  refreshPage();
}

/// The way to a new conversation.
std::shared_ptr<kit::View> MessagePrivateViewController::makeHeader() {
  constexpr double high = 58, side = 16, gap = 10;
  auto header = kit::make<kit::View>(QRectF(0, 0, view()->width(), high));
  const QString text = localized("TKN_LEFT_WRITE_MESSAGE");
  const double wide = kit::textSize(text, kit::font(14)).width(), left = (header->width() - wide - side - gap) / 2;
  header->add<kit::ImageView>(QRectF(left, (high - side) / 2, side, side),
                              kit::Picture::named("message_writemessage.png"));
  header->add<kit::Label>(QRectF(left + side + gap, 0, wide, high), text, kit::font(14), kit::look::secondText);
  header->addSubview(GDataObjectV2::lineCell2({20, high, 280, 1}));
  screens::buildBlankBtn(*header, [] { people::pickReceiver(messages::openConversation); });
  return header;
}

void MessagePrivateViewController::refreshPage() {
  if (!isViewLoaded()) return;
  const auto read = [user = session().userID()] {
    std::vector<std::shared_ptr<ZRMsgPrivateCellData>> rows;
    for (const PMUserDB& talk : ZRDBManager::of(user)->getAllPeople()) {
      QJsonObject shown = talk.userdata;
      shown["messages"] = QJsonArray{talk.content.last()};
      rows.push_back(std::make_shared<ZRMsgPrivateCellData>(shown));
      rows.back()->contactCellData.unread_count = QString::number(talk.newnum);
    }
    return rows;
  };
  screens::work(*this, read, [this, turn = ++turn_](const auto& rows) {
    onceLetGo([this, turn, rows] {
      if (turn == turn_) show(rows);
    });
  });
}

static bool looksAlike(const std::shared_ptr<ZRMsgPrivateCellData>& row,
                       const std::shared_ptr<GDataObjectV2>& shown) {
  const MessageContactCellDataObject& now = row->contactCellData;
  const auto& before = static_cast<const ZRMsgPrivateCellData&>(*shown).contactCellData;
  return row->cellData == shown->cellData && now.unread_count == before.unread_count &&
         now.last_time == before.last_time;
}

void MessagePrivateViewController::show(const std::vector<std::shared_ptr<ZRMsgPrivateCellData>>& rows) {
  if (!rows.empty() && std::ranges::equal(rows, list_->dataArray, looksAlike)) return;
  list_->resetCell();
  for (const auto& row : rows) {
    row->longPressCell = kit::guard(this, [this](const auto& pressed) { longPressCell(pressed.userData); });
    list_->appendCell(row);
  }
  list_->reloadCell();
}

void MessagePrivateViewController::didSelectRow(int row, PagedList&) {
  const auto tapped = std::static_pointer_cast<ZRMsgPrivateCellData>(list_->dataArray[size_t(row)]);
  const UserDataObject& who = tapped->contactCellData.userData;
  messages::openConversation(who.userId, who.display_name);
}

// Deleting

void MessagePrivateViewController::longPressCell(const UserDataObject& who) {
  if (who.userId.isEmpty()) return;
  const auto remove = kit::guard(this, [this, id = who.userId] { deletePMCell(id); });
  screens::choose({}, {{localized("TKN_MES_DEL"), remove, true}});
}

static void deleteTalk(ZRDBManager& database, const QString& userId) {
  for (const UnsentMessage& message : database.getUnsent())
    if (message.receiverId == userId && !message.fileName.isEmpty())
      ZRRecordUtil::deleteRecordFile(message.fileName);
  database.deletePeopleByID(userId);
}

/// At once on this device, whatever the server says to it.
void MessagePrivateViewController::deletePMCell(const QString& userId) {
  Outbox::forget(userId);
  const auto remove = [user = session().userID(), userId] {
    const auto database = ZRDBManager::of(user);
    const std::shared_ptr<void> deletion = database->deletion();
    deleteTalk(*database, userId);
    return deletion;
  };
  account::work(remove, [self = weak_from_this(), this, userId](const std::shared_ptr<void>& deletion) {
    if (const auto held = self.lock()) refreshPage();
    if (const auto messages = PrivateMessages::current()) messages->recount();
    account::work([userId] { return ZRJsonCenter::vl_message_deleteall(userId); },
                  [deletion](const Reply& reply) {
                    if (!reply.ok()) screens::tellFailure(reply);
                  });
  });
}
