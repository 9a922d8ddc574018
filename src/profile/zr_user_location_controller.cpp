#include "profile/zr_user_location_controller.h"

#include "kit/controls.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "profile/details_form.h"
#include "protocol/profile.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/questions.h"

using kit::localized;

namespace {
constexpr const char* keys[] = {"country", "province", "city"};
const QStringList withProvinces{"中国", "China"};  // in the language the server was asked in
}  // namespace

void ZRUserLocationController::viewDidLoad() {
  SetVersion7BgColor();
  const auto form = view()->add<DetailsForm>(belowBar());
  form->beginBlock();
  for (const auto& [caption, level] :
       {std::pair("TKN_NATION", Country), {"TKN_PROVINCE", Province}, {"TKN_CITY", City}}) {
    const auto row = form->addRow(localized(caption));
    auto button =
        row.view->add<kit::Button>(QRectF(row.x, 0, row.width, 44), [this, level = level] { popPicker(level); });
    button->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
    button->setTitleColor(kit::look::accent);
    buttons_.push_back(button);
  }
  initView();
  initBasicTitle(localized("TKN_RESIDENCE"));
  initLeftButton();
  getRightBtnOnlyWithTitle(localized("TKN_OK"))->takesReturn = true;
}

void ZRUserLocationController::initView() {
  const QString values[] = {currentCountry, currentProv, currentCity};
  const bool isDivided = currentCountry.isEmpty() || withProvinces.contains(currentCountry);
  for (const Level level : {Country, Province, City}) {
    const bool isOffered = level == Country || isDivided;
    const QString prompt = isOffered ? localized("TKN_PLEASE_CHOOSE") : QString();
    buttons_[level]->setTitle(values[level].isEmpty() ? prompt : values[level]);
    buttons_[level]->setEnabled(isOffered);
  }
}

void ZRUserLocationController::popPicker(Level level) {
  if (level == Province && currentCountry.isEmpty()) return screens::showToast(localized("TKN_SELCOUNTRY"));
  if (level == City && (currentCountry.isEmpty() || currentProv.isEmpty()))
    return screens::showToast(localized("TKN_SELCOUNTRYPROVINCE"));
  screens::busy(
      *this,
      [level, country = currentCountry, province = currentProv] {
        return level == Country    ? ZRJsonCenter::vl_getcountry()
               : level == Province ? ZRJsonCenter::vl_getPovinceWithCountry(country)
                                   : ZRJsonCenter::vl_getCityWithCountry(country, province);
      },
      [this, level](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply);
        QStringList names;
        for (const QJsonValue entry : reply::list(reply.data(), "data"))
          if (const QString name = reply::text(entry, keys[level]); !name.isEmpty()) names << name;
        if (!names.isEmpty()) choose(level, names);
      });
}

void ZRUserLocationController::choose(Level level, const QStringList& names) {
  auto wheel = kit::make<kit::Picker>();
  wheel->rows = [names](int) { return int(names.size()); };
  wheel->title = [names](int, int row) { return names[row]; };
  wheel->reload();
  const QString* values[] = {&currentCountry, &currentProv, &currentCity};
  wheel->select(0, std::max(0, int(names.indexOf(*values[level]))));
  screens::turnWheel(wheel,
                     kit::guard(this, [this, level, names, wheel] { take(level, names[wheel->selected(0)]); }));
}

/// What lies in another place goes.
void ZRUserLocationController::take(Level level, const QString& name) {
  QString* values[] = {&currentCountry, &currentProv, &currentCity};
  if (*values[level] == name) return;
  *values[level] = name;
  for (int below = level + 1; below <= City; ++below) *values[below] = "";
  initView();
}

void ZRUserLocationController::rightClick() {
  if (const auto asker = locDelegate.lock()) asker->didGetUserCountry(currentCountry, currentProv, currentCity);
  back();
}
