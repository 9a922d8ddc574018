#include "login/zr_login_controller.h"

#include "kit/self.h"
#include "kit/text_table.h"
#include "login/services.h"
#include "screens/open.h"

using kit::localized;

namespace {

/// What is used most in each market comes first.
const QStringList& services() {
  static const QStringList english{"vellic", "facebook", "twitter", "sina2", "qqzone", "renren2", "qq2"};
  static const QStringList chinese{"vellic", "sina2", "qq2", "qqzone", "renren2", "facebook", "twitter"};
  return kit::isEnglish() ? english : chinese;
}

}  // namespace

void ZRLoginController::viewDidLoad() {
  SetVersion7BgColor();
  auto list = view()->add<kit::TableView>(view()->bounds());
  list->setBackground(QColor());
  list->setInsets({0, barBottom, 0, 0});
  list->rowHeight = 56;
  list->rows = [](int) { return int(services().size()); };
  list->cell = [this](kit::IndexPath path) { return makeCell(services()[path.row]); };
  list->on_select = [this](kit::IndexPath path) { choose(services()[path.row]); };
  list->reload();
  initBasicTitle(localized(titleSelect_ ? "TKN_NEW_SHEQU" : "TKN_LOGIN_ADDACCOUNT"));
  initLeftButton();
}

std::shared_ptr<kit::TableCell> ZRLoginController::makeCell(const QString& service) {
  auto cell = kit::make<kit::TableCell>();
  cell->setBackground(QColor());
  cell->setHighlights(false);
  cell->image().setImage(get7or6ImageForString(login::service(service).row));
  cell->text().setText(login::nameOf(service));
  cell->text().setFont(kit::font(16));
  cell->text().setColor(kit::look::secondText);
  cell->setAccessoryView(kit::make<kit::ImageView>(QRectF(0, 0, 9, 14), kit::Picture::named("settingArrow.png")));
  return cell;
}

void ZRLoginController::choose(const QString& service) {
  if (service == login::ownPage) return loginByThirdPartyWithMark(service);
  screens::showShareQuestion(localized(login::service(service).question), true,
                             kit::guard(this, [this, service](int button, bool shareWithFriends) {
                               if (button == 1) loginByThirdPartyWithMark(service, shareWithFriends);
                             }));
}
