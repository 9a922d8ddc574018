#include "login/zr_first_shown_controller.h"

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/utilities.h"
#include "kit/animation.h"
#include "kit/gesture.h"
#include "kit/image_view.h"
#include "kit/text_input.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "login/choices.h"
#include "login/log_in_again.h"
#include "login/services.h"
#include "login/sign_in.h"
#include "signup/open.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr QColor typed = kit::rgb(0xBFC9CC);
constexpr double panelLeft = 22.5, panelWidth = 276;

std::shared_ptr<kit::Button> addLink(kit::View& panel, const char* title, double top, double right,
                                     std::function<void()> tapped) {
  const double width = ZRUtilities::getTxtLength(localized(title), 12, 0) + 4;
  const double left = right > 0 ? right - width + 2 : (panelWidth - width) / 2;
  auto link = panel.add<kit::Button>(QRectF(left, top, width, 30), std::move(tapped));
  link->setTitle(localized(title));
  link->setFont(kit::font(12));
  link->setTitleColor(Qt::white);
  return link;
}

}  // namespace

void ZRFirstShownController::viewDidLoad() {
  if (login::hasStoredLogin()) login::logInAgain(*this);
  const QRectF screen = view()->bounds();
  const char* background = screen.height() > kit::shortScreen ? "login_back_568h.jpg" : "login_back.jpg";
  view()->add<kit::ImageView>(screen, Picture::named(background));
  createLoginView();
  // Whoever logs in or out leaves no password in the form.
  account::onChange([field = std::weak_ptr(password_)] {
    if (auto held = field.lock()) held->setText("");
  });
}

void ZRFirstShownController::viewWillAppear(bool animated) {
  ServiceChooser::viewWillAppear(animated);
  if (!preferences().getAutoLogin()) kit::Window::main()->setStatusBand(true);
}

void ZRFirstShownController::createLoginView() {
  const QRectF screen = view()->bounds();
  const double height = screen.height() - kit::statusBand;
  const double top = (height - 457) / 2 + kit::statusBand;
  auto container = view()->add<kit::View>(QRectF(0, height, screen.width(), height));
  container->addGesture(std::make_shared<kit::TapGesture>([] { kit::Window::main()->endEditing(); }));
  createLoginTopView(*container, top);
  createLoginBottomView(*container, top + 311);
  kit::animate(0.3, [container, place = QRectF(0, 0, screen.width(), height)] { container->setFrame(place); });
}

void ZRFirstShownController::createLoginTopView(kit::View& container, double top) {
  auto panel =
      container.add<kit::ImageView>(QRectF(panelLeft, top, panelWidth, 331), Picture::named("login_backTop.png"));
  const char* logo = kit::isEnglish() ? "vellic_en.png" : "vellic_zh.png";
  panel->add<kit::ImageView>(QRectF(95.5, 13, 85, 39), Picture::named(logo));

  account_ = addField(*panel, 62.5, "login_userName.png", "TKN_LOGIN_USERNAME_PLACEHOLDER");
  account_->setKeyboard(kit::Keyboard::Email);
  account_->setReturnKey(kit::ReturnKey::Next);
  account_->on_return = [this] { password_->becomeFirstResponder(); };
  password_ = addField(*panel, 103.5, "login_password.png", "TKN_OTHERLOGIN_PASSWD");
  password_->setSecure(true);
  password_->setReturnKey(kit::ReturnKey::Done);
  password_->on_return = [this] { action_login(); };
  addButtons(*panel);
}

std::shared_ptr<kit::TextField> ZRFirstShownController::addField(kit::View& panel, double top, const char* icon,
                                                                 const char* hint) {
  panel.add<kit::ImageView>(QRectF(22.5, top, 230, 36), Picture::named("login_putin_back.png"));
  panel.add<kit::ImageView>(QRectF(33.5, top + 8.5, 20, 20), Picture::named(icon));
  auto field = panel.add<kit::TextField>(QRectF(64.5, top, 180, 36));
  field->setFont(kit::font(14));
  field->setColor(typed);
  field->setPlaceholder(localized(hint));
  return field;
}

void ZRFirstShownController::addButtons(kit::View& panel) {
  addLink(panel, "TKN_GET_PASS", 139.5, 252.5, login::askHowToRecover);
  auto enter = panel.add<kit::Button>(QRectF(20, 170.5, 235, 49.5), [this] { action_login(); });
  enter->setBackgroundImage(Picture::named("login_loginBtn.png"));
  enter->setTitle(localized("TKN_OTHERLOGIN_DONE_NEW"));
  enter->setFont(kit::font(16));
  enter->setTitleColor(Qt::white);
  enter->takesReturn = true;
  addLink(panel, "TKN_NEW_REGISt_VELLIC", 230.5, 0, signup::openSignUp);
  panel.add<kit::Label>(QRectF(22.5, 281, 231, 20), localized("TKN_NEW_OTHERLOGIN"), kit::font(14),
                        kit::look::hint);
}

void ZRFirstShownController::createLoginBottomView(kit::View& container, double top) {
  const double height = std::min(160.0, view()->height() - top - 2);  // a short screen shows its end too
  auto panel = container.add<kit::ImageView>(QRectF(panelLeft, top, panelWidth, height),
                                             Picture::named("login_backBottom.png"));
  int place = 0;
  for (const char* service : {"sina2", "qqzone", "qq2", "renren2", "facebook", "twitter"})
    addService(*panel, service, place++);
}

void ZRFirstShownController::addService(kit::View& panel, const QString& service, int place) {
  const QRectF frame(22.5 + place % 2 * 132, 13 + place / 2 * 47, 115.5, 31);
  auto button = panel.add<kit::Button>(frame, [this, service] { loginByThirdPartyWithMark(service); });
  button->add<kit::ImageView>(QRectF(0, 5, 21, 21), Picture::named(login::service(service).onDark))
      ->setTouchable(false);
  button->add<kit::Label>(QRectF(28, 5, 102, 21), login::titleOf(service), kit::font(14), Qt::white)
      ->setTouchable(false);
}

void ZRFirstShownController::action_login() {
  kit::Window::main()->endEditing();
  login::logIn(*this, account_->text(), password_->text());
}
