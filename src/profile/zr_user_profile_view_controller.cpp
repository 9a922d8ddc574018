#include "profile/zr_user_profile_view_controller.h"

#include "core/session_info.h"
#include "core/strings.h"
#include "core/utilities.h"
#include "kit/controls.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "profile/details_form.h"
#include "profile/open.h"
#include "protocol/profile.h"
#include "records/news.h"
#include "screens/busy.h"
#include "screens/g_image_view.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "screens/try_again.h"
#include "screens/view_extras.h"
#include "shell/open.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr int longestAbout = 60;
constexpr auto dateFormat = "yyyy-MM-dd";

/// How the user got in: by an account of this network, or by a service's.
QString accountText(const QJsonObject& profile) {
  static const std::pair<const char*, const char*> services[] = {{"sina2", "TKN_SINAACCOUNT_LOGIN"},
                                                                 {"renren2", "TKN_RENRENACCOUNT_LOGIN"},
                                                                 {"facebook", "TKN_FACEBOOK"},
                                                                 {"twitter", "TKN_TWITTER"},
                                                                 {"qq2", "TKN_LOGIN_QQ"},
                                                                 {"qqzone", "TKN_QQZONE"}};
  const QString type = reply::text(profile, "login_type");
  for (const auto& [service, name] : services)
    if (type == service) return localized(name);
  return reply::text(profile, "login_name");
}

void showValue(kit::Label& label, const QString& value) {
  label.setText(value.isEmpty() ? localized("TKN_PLEASE_CHOOSE") : value);
  label.setColor(value.isEmpty() ? kit::look::accent : kit::look::text);
}

}  // namespace

void ZRUserProfileViewController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(localized("TKN_Profile_UserInfo"));
  initLeftButton();
  getRightBtnOnlyWithTitle(localized("TKN_ACCOUNT_FINISH"))->takesReturn = true;
  ownNews_ = ownNews().add([this](const OwnNews& news) {
    if (userImageV_ && !news.avatar.isNull()) userImageV_->loadImage({}, news.avatar);
  });
  load();
}

void ZRUserProfileViewController::load() {
  addHUDWithoutBlock();
  screens::work(*this, ZRJsonCenter::vl_getUserProfile, [this](const Reply& reply) {
    removeHUD();
    profileDict_ = reply.data().toObject();
    if (!reply.ok() || profileDict_.isEmpty()) return screens::offerToTryAgain(*this, reply, [this] { load(); });
    getTableView();
  });
}

// The form

void ZRUserProfileViewController::getTableView() {
  mainView_ = kit::make<DetailsForm>(belowBar());
  view()->insertSubview(mainView_, 0);
  mainView_->beginBlock();
  addAvatar();
  mainView_->beginBlock();
  addNames();
  addAbout();
  mainView_->beginBlock();
  addBirthday();
  mainView_->beginBlock();
  addChoice("TKN_GENDER_SPACE", "gender", {{"MALE", "TKN_MALE"}, {"FEMALE", "TKN_FEMALE"}});
  addChoice("TKN_RELATIONSHIP", "relationship",
            {{"SINGLE", "TKN_SINGLE"}, {"TAKEN", "TKN_MARRIED"}, {"OPEN", "TKN_PRIVACY"}});
  addResidence();
  mainView_->addNetworks(reply::object(profileDict_, "connection_info"));
}

void ZRUserProfileViewController::addAvatar() {
  constexpr double high = 66, side = 50;
  const auto row = mainView_->addRow(localized("TKN_UPDATEAVATAR"), high, (high - 20) / 2);
  const QRectF place(kit::screenWidth - 34 - side, (high - side) / 2, side, side);
  userImageV_ = row.view->add<GImageView>(place);
  userImageV_->setRound(side / 2);
  userImageV_->loadImage(reply::text(profileDict_, "thumbnail_url"), Picture::named("default_head.png"));
  screens::buildImage2(*row.view, Picture::named("profile_editArrow.png"), {kit::screenWidth - 24, 26, 9, 14});
  screens::buildBlankBtn(*row.view, [this] { addPhoto(); });
}

void ZRUserProfileViewController::addNames() {
  mainView_->addText(localized("TKN_NEWACCOUNT"), accountText(profileDict_))->setColor(kit::look::hint);
  const auto row = mainView_->addRow(localized("TKN_DISPLAYNAME"));
  nickNameTF_ = row.view->add<kit::TextField>(QRectF(row.x, 2, row.width, 40));
  nickNameTF_->setFont(kit::font(16));
  nickNameTF_->setReturnKey(kit::ReturnKey::Done);
  nickNameTF_->setText(reply::text(profileDict_, "name", ""));
  nickNameTF_->setPlaceholder(localized("TKN_DISPLAYNAME_HINT"));
  nickNameTF_->on_return = [field = nickNameTF_.get()] { field->resignFirstResponder(); };
}

void ZRUserProfileViewController::addAbout() {
  const auto row = mainView_->addRow(localized("TKN_RESUME"), 80);
  constexpr double margin = 5;  // so much more of its own than a field has
  aboutTV_ = row.view->add<kit::TextView>(QRectF(row.x - margin, 4, row.width + margin, 56));
  aboutTV_->setFont(kit::font(16));
  aboutTV_->setReturnKey(kit::ReturnKey::Done);
  aboutTV_->setPlaceholder(localized("TKN_ME_ABOUT_OTHERS_KONG"));
  aboutTV_->setText(reply::text(profileDict_, "about_me", ""));
  aboutTV_->on_return = [field = aboutTV_.get()] { field->resignFirstResponder(); };
  aboutTV_->on_change = [this] { showCharNum(); };
  charNumL_ = row.view->add<kit::Label>(QRectF(kit::screenWidth - 65, 60, 50, 16), QString(), kit::font(12));
  charNumL_->setAlignment(Qt::AlignRight);
  showCharNum();
}

void ZRUserProfileViewController::addBirthday() {
  birthday_ = addValue("TKN_BIRTHDAY");
  birthday_->labelDidClicked = [this](ZRActionLabel&) { chooseBirthday(); };
  const bool isFixed = reply::text(profileDict_, "is_changed_birthday") == "false";
  birthday_->setTouchable(!isFixed);
  if (isFixed) birthday_->setColor(kit::look::hint);
  sign_ = mainView_->addText(localized("TKN_CONSTELLATION"), " ");
  sign_->setColor(kit::look::hint);
  setBirthday(QDate::fromString(reply::text(profileDict_, "birthday"), dateFormat));
}

/// A row that is tapped to change its value.
std::shared_ptr<ZRActionLabel> ZRUserProfileViewController::addValue(const char* caption) {
  const auto row = mainView_->addRow(localized(caption));
  auto value = kit::make<ZRActionLabel>(QRectF(row.x, 0, row.width, 44), QString(), kit::font(16));
  screens::buildBlankBtn(*row.view, [label = value.get()] {
    if (label->isTouchable()) label->labelDidClicked(*label);
  });
  row.view->addSubview(value);
  return value;
}

void ZRUserProfileViewController::addChoice(const char* caption, const char* key, const Words& words) {
  const auto value = addValue(caption);
  const auto show = [this, key, words, label = value.get()] {
    const QString chosen = reply::text(profileDict_, key, "");
    QString text;
    for (const auto& [word, name] : words)
      if (!chosen.isEmpty() && QString(word).startsWith(chosen)) text = localized(name);
    showValue(*label, text);
  };
  value->labelDidClicked = [this, caption, key, words, show](ZRActionLabel&) {
    view()->endEditing();
    std::vector<screens::Choice> choices;
    for (const auto& [word, name] : words)
      choices.push_back({localized(name), kit::guard(this, [this, key, word = word, show] {
                           profileDict_[key] = word;
                           show();
                         })});
    screens::choose(localized(caption), choices);
  };
  show();
}

void ZRUserProfileViewController::addResidence() {
  residence_ = addValue("TKN_RESIDENCE");
  residence_->labelDidClicked = [this](ZRActionLabel&) {
    auto page = std::make_shared<ZRUserLocationController>();
    page->currentCountry = reply::text(profileDict_, "country");
    page->currentProv = reply::text(profileDict_, "province");
    page->currentCity = reply::text(profileDict_, "city");
    page->locDelegate = kit::self(this);
    navigation()->push(page);
  };
  showResidence();
}

void ZRUserProfileViewController::showResidence() {
  QStringList places;
  for (const char* key : {"country", "province", "city"})
    if (const QString place = reply::text(profileDict_, key); !place.isEmpty()) places << place;
  places.removeDuplicates();  // cities that are provinces
  showValue(*residence_, places.join(' '));
}

void ZRUserProfileViewController::didGetUserCountry(const QString& country, const QString& province,
                                                    const QString& city) {
  for (const auto& [key, place] : {std::pair("country", country), {"province", province}, {"city", city}})
    if (!place.isNull()) profileDict_[key] = place;
  showResidence();
}

void ZRUserProfileViewController::showCharNum() {
  const int left = longestAbout - core::getStringNumber(aboutTV_->text());
  charNumL_->setText(QString::number(left));
  charNumL_->setColor(left < 0 ? kit::look::alarm : kit::look::hint);
}

void ZRUserProfileViewController::addPhoto() {
  profile::choosePicture(kit::self(this), {localized("TKN_CHOOSE_PHOTOSOURCE"), localized("TKN_FROMCAMERA"),
                                           localized("TKN_FROMFILE"), 3});
}

// Birthday

void ZRUserProfileViewController::setBirthday(const QDate& day) {
  const QString text = day.toString(dateFormat);
  if (day.isValid()) profileDict_["birthday"] = text;
  birthday_->setText(day.isValid() ? text : localized("TKN_BIRTHDAY_NULL"));
  sign_->setText(day.isValid() ? constellation(text) : localized("TKN_NO_SIGN"));
}

void ZRUserProfileViewController::chooseBirthday() {
  view()->endEditing();
  const QDate known = QDate::fromString(reply::text(profileDict_, "birthday"), dateFormat);
  auto wheel = kit::make<kit::DatePicker>();
  wheel->setDate(known.isValid() ? known : QDate(1970, 1, 1));
  const auto take = [this, wheel] {
    if (wheel->date() >= QDate::currentDate()) return screens::showToast(localized("TKN_BIRTH_ERROR"));
    setBirthday(wheel->date());
    screens::showAlert({}, localized("TKN_BIRTHDAY_FIRST"), localized("TKN_BIRTHDAY_FIRST_DONE"));
  };
  screens::turnWheel(wheel, kit::guard(this, take));
}

// Saving

QString ZRUserProfileViewController::whatIsWrong() const {
  const QString name = nickNameTF_->text().trimmed();
  if (!name.isEmpty() && QString(name).remove('.').trimmed().isEmpty())
    return "TKN_REGISTER_DISPLAYNAMENOTWHITESPACE";
  if (!ZRUtilities::displayNameCheck(name)) return "TKN_REGISTER_INVALIDDISPLAYNAME";
  return core::getStringNumber(aboutTV_->text().trimmed()) > longestAbout ? "TKN_MESSAGE_TEXTLIMIT300" : QString();
}

void ZRUserProfileViewController::rightClick() {
  if (!mainView_) return;  // what isn't known would be wiped
  view()->endEditing();
  if (const QString wrong = whatIsWrong(); !wrong.isNull()) return screens::showToast(localized(wrong));
  const auto known = [this](const char* key) { return reply::text(profileDict_, key); };
  const ZRJsonCenter::ProfileFields fields{.country = known("country"),
                                           .province = known("province"),
                                           .city = known("city"),
                                           .displayName = nickNameTF_->text().trimmed(),
                                           .birthday = known("birthday"),
                                           .relationship = known("relationship"),
                                           .gender = known("gender"),
                                           .description = aboutTV_->text().trimmed()};
  screens::change(
      *this, [fields] { return ZRJsonCenter::vl_setUserSettingWithCountry(fields); },
      [this, fields](const Reply& reply) {
        if (reply::text(reply.data(), "setting") != "SUCCESS") return screens::tellFailure(reply);
        session().userName = fields.displayName;
        shell::saveAccountInfo();
        ownNews().tell({.name = fields.displayName, .about = fields.description});
        screens::showToast(localized("TKN_UPDATEPROFILE"));
        back();
      });
}
