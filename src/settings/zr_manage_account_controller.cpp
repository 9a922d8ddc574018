#include "settings/zr_manage_account_controller.h"

#include "core/cached_lists.h"
#include "core/session_info.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "login/open.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "settings/group_list.h"

using kit::localized;
using kit::Picture;

namespace {

bool isInUse(const QVariantMap& account) { return account["userID"].toString() == session().userID(); }

void forget(const QString& userId) {
  QVariantList accounts = lists::read(lists::accounts).toList();
  accounts.removeIf([&](const QVariant& one) { return one.toMap()["userID"].toString() == userId; });
  lists::write(lists::accounts, accounts);
  session().accountArray = accounts;
}

}  // namespace

void ZRManageAccountController::viewDidLoad() {
  SetVersion7BgColor();
  tableV_ = view()->add<GroupList>(view()->bounds());
  tableV_->rows = [this](int) { return int(accountArray_.size()); };
  tableV_->cell = [this](kit::IndexPath path) { return makeRow(accountArray_[path.row].toMap()); };
  tableV_->on_select = [this](kit::IndexPath path) { choose(accountArray_[path.row].toMap()); };
  tableV_->edit_style = [](kit::IndexPath) { return kit::TableView::Edit::Delete; };
  tableV_->on_edit = [this](kit::IndexPath path, kit::TableView::Edit) { remove(path.row); };
  tableV_->endWith(makeAddButton());
  initBasicTitle(localized("TKN_ACCOUNT_SET"));
  initLeftButton();
  setEditing(false);
}

/// Whoever comes back from the login pages has added none after all.
void ZRManageAccountController::viewWillAppear(bool animated) {
  ZRController::viewWillAppear(animated);
  shell::addAccount(nullptr);
  accountArray_ = lists::read(lists::accounts).toList();
  tableV_->reload();
}

std::shared_ptr<kit::TableCell> ZRManageAccountController::makeRow(const QVariantMap& account) {
  const char* mark = isInUse(account) ? "account_using.png" : "account_notusing.png";
  auto row = GroupList::makeRow(account["userName"].toString(), Picture::named(mark));
  row->setAccessoryView(kit::make<kit::ImageView>(QRectF(0, 0, 9, 14), Picture::named("settingArrow.png")));
  return row;
}

std::shared_ptr<kit::View> ZRManageAccountController::makeAddButton() {
  auto footer = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 75));
  screens::buildMainButton(*footer, {10, 12, 300, 44}, "TKN_ADD_ACCOUNT", [this] { addAccount(); });
  return footer;
}

void ZRManageAccountController::rightClick() { setEditing(!tableV_->isEditing()); }

void ZRManageAccountController::setEditing(bool edits) {
  tableV_->setEditing(edits);
  getRightBtnOnlyWithTitle(localized(edits ? "TKN_ACCOUNT_FINISH" : "TKN_ACCOUNT_EDIT"));
}

// Changing to another account

void ZRManageAccountController::choose(const QVariantMap& account) {
  tableV_->deselect();
  isInUse(account) ? shell::go2EventHomeViewController() : changeUser(account);
}

void ZRManageAccountController::changeUser(const QVariantMap& account, const QString& leaving) {
  addHUD();
  login::logInWith(account, [done = kit::guard(this, [this] { removeHUD(); }), leaving](bool isIn) mutable {
    done();
    if (!isIn) return;
    if (!leaving.isEmpty()) forget(leaving);
    shell::go2EventHomeViewController();
  });
}

/// The account in use goes only once there is another one to use.
void ZRManageAccountController::remove(int row) {
  const QVariantMap account = accountArray_[row].toMap();
  const QString id = account["userID"].toString();
  if (isInUse(account)) {
    if (accountArray_.size() == 1) return shell::logout();
    setEditing(false);
    return changeUser(accountArray_[row == 0 ? 1 : 0].toMap(), id);
  }
  forget(id);
  accountArray_.removeAt(row);
  tableV_->deleteRows({{0, row}});
}

// Adding one

void ZRManageAccountController::addAccount() {
  setEditing(false);
  shell::addAccount(kit::self(this));
  login::openAddAccount();
}

void ZRManageAccountController::repeatAddAccount(const QVariantMap&) {
  screens::showToast(localized("TKN_ADD_ACCOUNT_FAIL"));
  shell::go2EventHomeViewController();
}

void ZRManageAccountController::addAccountSuccess(const QVariantMap&) {
  screens::showToast(localized("TKN_ADD_ACCOUNT_SUCCESS"));
  shell::go2EventHomeViewController();
}
