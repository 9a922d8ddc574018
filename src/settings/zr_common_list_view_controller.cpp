#include "settings/zr_common_list_view_controller.h"

#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "protocol/account.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "settings/group_list.h"

using kit::localized;

namespace {

/// Null: it is unknown here.
const char* logoOf(const QString& service) {
  static const std::map<QString, const char*> all{
      {"sina2", "sina"},        {"douban", "douban"},  {"kaixin2", "kaixin"}, {"renren2", "renren"},
      {"sohu", "sohu"},         {"163", "easynet"},    {"qq2", "qq"},         {"qqzone", "qqzone"},
      {"facebook", "facebook"}, {"twitter", "twitter"}};
  const auto found = all.find(service);
  return found == all.end() ? nullptr : found->second;
}

QString nameOf(const QJsonObject& service) {
  const bool isQzone = reply::text(service, "en") == "qqzone";
  return isQzone ? localized("TKN_QQZONE") : reply::text(service, "zh");
}

bool isLinked(const QJsonObject& service) { return reply::flag(service, "is_connected"); }

/// A service that has just been linked gets new posts from now on. One that was unlinked stays among those that
/// do: it may come back.
void shareTo(const QString& service) {
  QStringList targets = preferences().getCustomShares().value_or(lists::linkedServices());
  if (!targets.contains(service)) targets.append(service);
  preferences().setCustomShares(targets);
}

}  // namespace

void ZRCommonListViewController::viewDidLoad() {
  SetVersion7BgColor();
  tableV_ = view()->add<GroupList>(view()->bounds());
  tableV_->rows = [this](int) { return int(services_.size()); };
  tableV_->cell = [this](kit::IndexPath path) { return makeRow(services_[path.row].toObject()); };
  tableV_->explain(localized("TKN_MORE_SHAREDESC"));
  loadConnectData();
  initBasicTitle(localized("TKN_SHARE_SET"));
  initLeftButton();
}

void ZRCommonListViewController::loadConnectData() {
  services_ = QJsonArray::fromVariantList(lists::read(lists::services).toList());
  tableV_->reload();
}

std::shared_ptr<kit::TableCell> ZRCommonListViewController::makeRow(const QJsonObject& service) {
  const char* logo = logoOf(reply::text(service, "en"));
  auto row = GroupList::makeRow(localized("TKN_MORE_CONNECT").replace("%@", nameOf(service)),
                                logo ? get7or6ImageForString(logo) : kit::Picture());
  GroupList::addSwitch(*row, [this, service] { linkChanged(service); })->setSelected(isLinked(service));
  return row;
}

void ZRCommonListViewController::linkChanged(const QJsonObject& service) {
  const QString key = reply::text(service, "en");
  if (isLinked(service)) return unlink(key);
  login::offerLink({.service = key, .name = nameOf(service)}, kit::self(this));
}

void ZRCommonListViewController::unlink(const QString& service) {
  screens::change(
      *this, [service] { return ZRJsonCenter::vl_setLinkOtherBlogWithType("disconnect", service, {}, {}); },
      [this, service](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply);
        screens::showToast(localized("TKN_UNLINKBLOG_SUCCESS"));
        lists::setLinked(service, false);
        linkDone(false, service);
      });
}

void ZRCommonListViewController::linkDone(bool linked, const QString& service) {
  if (linked) shareTo(service);
  loadConnectData();
}
