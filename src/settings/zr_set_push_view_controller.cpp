#include "settings/zr_set_push_view_controller.h"

#include "kit/text_table.h"
#include "protocol/profile.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/try_again.h"
#include "settings/group_list.h"

using kit::localized;
using kit::Picture;

namespace {

using Values = std::vector<bool>;  // by row

struct Row {
  const char *text, *picture = nullptr;
};
struct Contents {
  const char *title, *footnote;
  std::vector<Row> rows;
  Values (*read)(const QJsonValue& settings);
  Reply (*send)(const Values&);
};

Values readRule(const QJsonValue& settings) {
  const bool isLimited = reply::flag(settings, "is_sendmsg_limited");
  return {!isLimited, isLimited};
}
Reply sendRule(const Values& on) { return ZRJsonCenter::vl_setSendMsgRule(on[1] ? "1" : "0"); }

Values readPush(const QJsonValue& settings) {
  Values on;
  for (const char* key : {"at", "message_0", "message_2", "message_1", "comment"})
    on.push_back(reply::flag(settings, key));
  return on;
}
Reply sendPush(const Values& on) { return ZRJsonCenter::vl_setPushPrivate(on[1], on[3], on[2], on[0], on[4]); }

/// Whoever hides their place isn't found by search either.
Values readPrivacy(const QJsonValue& settings) { return {reply::text(settings, "locpermissions") == "PUBLIC"}; }
Reply sendPrivacy(const Values& on) {
  return ZRJsonCenter::vl_setPermission(on[0] ? "PUBLIC" : "PRIVATE", on[0] ? "TRUE" : "FALSE", "PUBLIC");
}

const Contents& contentsOf(ZRSetPushViewController::Panel panel) {
  static const Contents all[] = {
      {"TKN_SENDMSG_SET_TITLE",
       "TKN_DM_SET_SHOOT",
       {{"TKN_SENDMSG_SET_EVERYONE"}, {"TKN_SENDMSG_SET_MYFOLLOW"}},
       readRule,
       sendRule},
      {"TKN_PUSH_SETING",
       "TKN_PUSH_SET_SHOOT",
       {{"TKN_LEFT_ATME", "set_a_img.png"},
        {"TKN_LEFT_PRIVATE_MESSAGE", "me_more_push_at.png"},
        {"TKN_LEFT_GOOD", "me_more_pushgood.png"},
        {"TKN_LEFT_NOTIFY", "set_push_notice.png"},
        {"TKN_LEFT_COMMENT", "set_commit_img.png"}},
       readPush,
       sendPush},
      {"TKN_PERSONP_SET_TITLE",
       "TKN_LOCATION_SET_SHOOT",
       {{"TKN_SHOW_MY_LOCAL", "me_more_privacy_set.png"}},
       readPrivacy,
       sendPrivacy},
  };
  return all[panel];
}

std::shared_ptr<kit::Button> addBox(kit::TableCell& row) {
  auto box = kit::make<kit::Button>(QRectF(0, 0, 17, 17));
  box->setBackgroundImage(Picture::named("regist_gray_gou.png"));
  box->setBackgroundImage(Picture::named("regist_blue_gou.png"), kit::Button::State::Selected);
  box->setTouchable(false);  // the whole row is tapped
  row.setAccessoryView(box);
  return box;
}

}  // namespace

void ZRSetPushViewController::viewDidLoad() {
  const Contents& contents = contentsOf(indexSet_);
  SetVersion7BgColor();
  buildRows();
  tableV_ = view()->add<GroupList>(view()->bounds());
  tableV_->rows = [this](int) { return int(isOn_.size()); };
  tableV_->cell = [this](kit::IndexPath path) { return rows_[size_t(path.row)]; };
  if (indexSet_ == MessageRule) tableV_->on_select = [this](kit::IndexPath path) { choose(path.row); };
  tableV_->explain(localized(contents.footnote));
  initBasicTitle(localized(contents.title));
  initLeftButton();
  load();
}

void ZRSetPushViewController::buildRows() {
  for (const Row& each : contentsOf(indexSet_).rows) {
    const int row = int(rows_.size());
    auto cell = GroupList::makeRow(localized(each.text), each.picture ? Picture::named(each.picture) : Picture());
    marks_.push_back(indexSet_ == MessageRule ? addBox(*cell)
                                              : GroupList::addSwitch(*cell, [this, row] { choose(row); }));
    rows_.push_back(cell);
  }
}

void ZRSetPushViewController::load() {
  tableV_->setHidden(true);
  addHUDWithoutBlock();
  getContent();
}

ZRController::Job ZRSetPushViewController::getDataFromWeb(const QJsonObject&) {
  return ZRJsonCenter::vl_getUserProfile;
}

bool ZRSetPushViewController::dataLoadFinished(const Reply& reply, const QJsonObject&) {
  removeHUD();
  if (!reply.ok() || reply.data().toObject().isEmpty()) {
    screens::offerToTryAgain(*this, reply, [this] { load(); });
    return false;
  }
  isOn_ = contentsOf(indexSet_).read(reply.data());
  show(isOn_);
  tableV_->setHidden(false);
  tableV_->reload();
  return false;
}

void ZRSetPushViewController::show(const std::vector<bool>& on) {
  for (size_t row = 0; row < on.size(); ++row) marks_[row]->setSelected(on[row]);
}

void ZRSetPushViewController::choose(int row) {
  std::vector<bool> wanted = isOn_;
  if (indexSet_ == MessageRule) {
    tableV_->deselect();
    if (row == lastRule_) return;
    wanted = {row == 0, row == 1};
  } else {
    wanted[size_t(row)].flip();
  }
  show(wanted);
  screens::change(
      *this, [send = contentsOf(indexSet_).send, wanted] { return send(wanted); },
      [this, wanted, row](const Reply& reply) {
        if (reply.ok()) {
          isOn_ = wanted;
          lastRule_ = row;
        } else {
          show(isOn_);
          screens::tellFailure(reply);
        }
      });
}
