#include "signup/profile_step.h"

#include "core/utilities.h"
#include "kit/controls.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "kit/window.h"
#include "login/open.h"
#include "protocol/account.h"
#include "protocol/profile.h"
#include "screens/busy.h"
#include "screens/g_image_view.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "signup/form.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr double avatarSide = 88;
constexpr const char* dayFormat = "yyyy-MM-dd";

}  // namespace

void ProfileStep::build() {
  addAvatar();
  auto card = view()->add<signup::FormCard>(barBottom + avatarSide + 18);
  name_ = card->addField({"TKN_DISPLAYNAME", "TKN_REGISTER_DISNAME_PLACEHOLD"});
  addSexButtons(*card, card->addRow("TKN_SEARCHSET_SEX"));
  birthday_ = card->add<kit::Button>(card->addRow("TKN_REGISTER_BIRTHDAY"), [this] { action_getBirthDay(); });
  birthday_->setTitle("1985-01-01");
  birthday_->setTitleColor(kit::look::secondText);
  birthday_->setFont(kit::font(16));
  birthday_->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
  if (choosesPassword()) {
    password_ =
        card->addField({"TKN_REGISTER_LOGIN_PASSW", "TKN_REGISTER_PASSWORD_PLACEHOLD", kit::Keyboard::Text, true});
    again_ = card->addField(
        {"TKN_REGISTER_LOGIN_PASSWAGAIN", "TKN_REGISTER_PASSWORD_AGAIN_PH", kit::Keyboard::Text, true});
  }
  card->on_done = [this] { action_next(); };
  signup::addMainButton(*view(), card->frame().bottom() + 12, "TKN_REGISTER_COMMIT", [this] { action_next(); });
  if (loginDict_ && loginDict_->type != "quarvo") showService();
}

/// Somebody known to an outside service begins with the name and face from there.
void ProfileStep::showService() {
  const QJsonValue data = loginDict_->loginData["data"];
  name_->setText(reply::text(data, "DISPLAY_NAME"));
  avatar_->loadImage(reply::text(data, "THUMBNAIL_URL"));
}

QString ProfileStep::sessionId() const {
  return loginDict_ ? reply::text(loginDict_->loginData["data"], "sid") : account_.l_sid;
}

// The photograph

void ProfileStep::addAvatar() {
  const QRectF place((kit::screenWidth - avatarSide) / 2, barBottom + 9, avatarSide, avatarSide);
  avatar_ = view()->add<GImageView>(place);
  avatar_->setRound(avatarSide / 2);
  avatar_->setImage(Picture::named("regist_userNoImg.png"));
  view()->add<kit::Button>(place, [this] { action_getUserHead(); });
}

void ProfileStep::action_getUserHead() {
  kit::Window::main()->endEditing();
  profile::choosePicture(kit::self(this), {localized("TKN_NEW_ME_IMAGEUSER"), localized("TKN_NEW_ME_MAIN1"),
                                           localized("TKN_NEW_ME_MAIN2"), 4});
}

void ProfileStep::didUploadIcon(const QImage& avatar) {
  hasNewAvatar_ = true;
  avatar_->setImage(avatar);
}

// Gender and birthday

void ProfileStep::addSexButtons(kit::View& card, QRectF place) {
  addSexButton(card, {place.right() - 86, place.top() + 1}, "M", "register_sexBtn_M");
  addSexButton(card, {place.right() - 38, place.top() + 1}, "F", "register_sexBtn_F");
  sexButtons_["M"]->setSelected(true);
}

void ProfileStep::addSexButton(kit::View& card, QPointF at, const char* sex, const char* picture) {
  auto button = card.add<kit::Button>(QRectF(at, QSizeF(44, 44)), [this, sex] { action_clickSexBtn(sex); });
  button->setImage(Picture::named(QString(picture) + ".png"));
  button->setImage(Picture::named(QString(picture) + "_sel.png"), kit::Button::State::Selected);
  sexButtons_[sex] = button;
}

void ProfileStep::action_clickSexBtn(const QString& sex) {
  if (!std::exchange(hasClickedSex_, true))
    screens::showAlert({}, localized("TKN_REGISTER_SEX_TIP"), localized("TKN_OK"));
  sexTitle_ = sex;
  for (const auto& [key, button] : sexButtons_) button->setSelected(key == sex);
}

void ProfileStep::action_getBirthDay() {
  kit::Window::main()->endEditing();
  auto picker = std::make_shared<kit::DatePicker>();
  picker->setRange({1900, 1, 1}, QDate::currentDate());
  picker->setDate(QDate::fromString(birthday_->title(), dayFormat));
  screens::turnWheel(picker,
                     [birthday = birthday_, picker] { birthday->setTitle(picker->date().toString(dayFormat)); });
}

// On to the main screens

void ProfileStep::action_next() {
  kit::Window::main()->endEditing();
  Basics basics{name_->text().replace('.', ' ').trimmed(), sexTitle_, birthday_->title(), account_.l_passWord};
  if (!signup::isFaultless({{basics.name.isEmpty(), "TKN_REGISTER_DISPLAYNAMENOTWHITESPACE"},
                            {!ZRUtilities::displayNameCheck(basics.name), "TKN_REGISTER_INVALIDDISPLAYNAME"}}))
    return;
  if (password_) {
    basics.password = password_->text();
    if (!signup::isFaultless({{basics.password.isEmpty(), "TKN_PWDNOTEMPTY"},
                              {basics.password != again_->text(), "TKN_NOTMATCH"},
                              {!ZRUtilities::passwordCheck(basics.password), "TKN_REGISTER_INVALIDPASSWORD"}}))
      return;
  }
  saved_ == basics ? enter() : commintBasicMsg(basics);
}

void ProfileStep::commintBasicMsg(const Basics& basics) {
  const auto save = [basics, sid = sessionId()] {
    return ZRJsonCenter::vl_v2_user_setbasicinfo(basics.name, basics.gender, basics.birthday, basics.password,
                                                 sid);
  };
  screens::busy(*this, save, [this, basics](const Reply& reply) {
    if (reply.ok() || reply.isLoginOver()) forgetBegun(account_.phoneNumber);
    if (!reply.ok()) return screens::tellFailure(reply, "TKN_SIGNUPFAIL");
    saved_ = basics;
    if (choosesPassword()) screens::showToast(localized("TKN_SHOWACCOUNTPWD").replace("%@", account_.phoneNumber));
    enter();
  });
}

void ProfileStep::enter() {
  if (!loginDict_) return login::logInFrom(*this, account_.phoneNumber, saved_->password);
  if (!hasNewAvatar_) return updateLoginInfo({});
  const QString user = reply::text(loginDict_->loginData["data"], "USER_ID");
  screens::busy(
      *this, [user] { return ZRJsonCenter::vl_getOtherUserProfile(user); },
      [this](const Reply& reply) { updateLoginInfo(reply::text(reply.data(), "thumbnail_url")); });
}

/// The reply to the login is older than what has been saved since.
void ProfileStep::updateLoginInfo(const QString& avatar) {
  signup::UnfinishedLogin login = *loginDict_;
  QJsonObject data = login.loginData["data"].toObject();
  data["DISPLAY_NAME"] = saved_->name;
  if (!avatar.isEmpty()) data["THUMBNAIL_URL"] = avatar;
  login.loginData["data"] = data;
  login::finishLogin(login);
}
