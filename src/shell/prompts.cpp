#include "shell/prompts.h"

#include "core/account.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "core/session_info.h"
#include "kit/outside.h"
#include "kit/text_table.h"
#include "protocol/account.h"
#include "screens/custom_alert_view.h"
#include "shell/open.h"

using kit::localized;

namespace shell {
namespace {

const QString reviewPage = "https://www.quarvo.example/review";
constexpr qint64 day = 86'400;

int createDay() { return int(QDate::currentDate().toJulianDay()); }

/// A prompt is shown once, however often the user comes back before answering it.
void ask(std::weak_ptr<CustomAlertView>& last, const QString& title, const QString& text,
         const QStringList& buttons, bool isLeft, std::function<void(bool yes)> answered) {
  if (const auto shown = last.lock(); shown && shown->isShown()) return;
  auto alert = std::make_shared<CustomAlertView>(title, text, buttons);
  alert->setBolUILeft(isLeft);
  alert->on_click = [answered = std::move(answered)](int button) { answered(button == 1); };
  alert->show();
  last = alert;
}

QString upgradeText() {
  QStringList lines;
  for (const QVariant& line : session().upgradeInfo()) lines.append(line.toString());
  return lines.join('\n').trimmed();
}

void popGoodView() {
  static std::weak_ptr<CustomAlertView> shown;
  const bool isLeft = !kit::isEnglish();
  ask(shown, localized("TKN_VELLIC_PINGJIA"), localized("TKN_VELLIC_PINGJIA_CONTENT"),
      {localized("TKN_VELLIC_PINGJIA_CANCEL"), localized("TKN_VELLIC_PINGJIA_OK")}, isLeft, [](bool yes) {
        preferences().setISAddGood(yes ? "YES" : "NO");
        if (yes) kit::outside::open(reviewPage);
        if (!yes) preferences().setDateGood(ZRPreferenceManager::stringFromDate(QDateTime::currentDateTime()));
      });
}

}  // namespace

void showUpgradeInfo(const QString& text) {
  static std::weak_ptr<CustomAlertView> shown;
  ask(shown, localized("TKN_UPDATE_TITILE"), text, {localized("TKN_UPDATE_CANCEL"), localized("TKN_UPDATE_OK")},
      true, [](bool yes) {
        if (yes) kit::outside::open(session().downloadURL());
      });
}

void checkToUpGrade() {
  const QString text = upgradeText();
  const int today = createDay();
  if (text.isEmpty() || (preferences().needShowTip() && today <= preferences().getLastTipDay())) return;
  showUpgradeInfo(text);
  preferences().setNeedShowTip(true);
  preferences().setLastTipDay(today);
}

void getUpgrade() {
  kit::work(ZRJsonCenter::vl_getupgradeInfo, [](const Reply& reply) {
    if (!reply.ok()) return;
    session().upgradeInfo = reply::list(reply.data(), "description").toVariantList();
    if (const QString text = upgradeText(); !text.isEmpty()) showUpgradeInfo(text);
  });
}

void askForRating() {
  ZRPreferenceManager& known = preferences();
  const QDateTime now = QDateTime::currentDateTime();
  if (known.getDateGood().isEmpty()) known.setDateGood(ZRPreferenceManager::stringFromDate(now));
  if (!known.getAutoLogin()) return;
  const qint64 since = ZRPreferenceManager::dateFromString(known.getDateGood()).secsTo(now);
  const QString answer = known.getISAddGood();
  if ((answer.isEmpty() && since > day) || (answer == "NO" && since > 7 * day)) popGoodView();
}

}  // namespace shell
