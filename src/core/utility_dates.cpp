#include <QLocale>

#include "core/utilities.h"
#include "kit/text_table.h"

namespace ZRUtilities {
namespace {

struct Age {
  int number = 0;
  int unit = 5;  // years, months, days, hours, minutes, seconds
};

/// How long ago, in the largest unit that has passed wholly.
Age ageOf(const QDateTime& date, const QDateTime& now) {
  const QDateTime then = date.toLocalTime();
  int months = (now.date().year() - then.date().year()) * 12 + now.date().month() - then.date().month();
  if (then.addMonths(months) > now) --months;
  if (months >= 12) return {months / 12, 0};
  if (months >= 1) return {months, 1};
  if (const qint64 days = then.daysTo(now) - (then.addDays(then.daysTo(now)) > now); days >= 1)
    return {int(days), 2};
  const int seconds = int(std::clamp<qint64>(then.secsTo(now), -1, 25 * 3600));
  if (seconds >= 3600) return {seconds / 3600, 3};
  if (seconds >= 60) return {seconds / 60, 4};
  return {std::abs(seconds), 5};
}

QString dayText(const QDateTime& date, const QDateTime& now) {
  if (!date.isValid()) return {};
  const QDateTime local = date.toLocalTime();
  if (local.date() == now.date()) return kit::localized("TKN_TIME_TODAY") + local.toString(" HH:mm");
  return local.toString(local.date().year() == now.date().year() ? "MM-dd HH:mm" : "yyyy-MM-dd HH:mm");
}

}  // namespace

QDateTime serverDate(const QString& text) {
  return QDateTime::fromString(text.section(',', -1).trimmed(), Qt::RFC2822Date);
}

QString getTimeInterval(const QString& text, const QDateTime& now) {
  constexpr const char* keys[][2] = {{"TKN_YEARAGO", "TKN_YEARSAGO"},     {"TKN_MONTHAGO", "TKN_MONTHSAGO"},
                                     {"TKN_DAYAGO", "TKN_DAYSAGO"},       {"TKN_HOURAGO", "TKN_HOURSAGO"},
                                     {"TKN_MINUTEAGO", "TKN_MINUTESAGO"}, {"TKN_SECONDAGO", "TKN_SECONDSAGO"}};
  const QDateTime date = serverDate(text);
  if (!date.isValid()) return {};
  const Age age = ageOf(date, now);
  return QString::number(age.number) + kit::localized(keys[age.unit][age.number > 1]);
}

QString getShortTimeInterval(const QString& text, const QDateTime& now) {
  const QDateTime date = serverDate(text);
  if (!date.isValid()) return {};
  const Age age = ageOf(date, now);
  return QString::number(age.number) + "yMdHms"[age.unit];
}

QString getVersion7TimeInterval(const QString& text, const QDateTime& now) {
  return dayText(serverDate(text), now);
}

QString getVersion7TimeIntervalWithInternetTime(const QString& text, const QDateTime& now) {
  return dayText(QDateTime::fromString(text, "yyyy-MM-dd HH:mm:ss"), now);
}

QString getTimeByYearMonthDate(const QString& text) {
  return serverDate(text).toLocalTime().toString("MM-dd HH:mm");
}
QString getNowTimeByYearMonthDate() { return QDateTime::currentDateTime().toString("MM-dd HH:mm"); }

QString getTimeIntervalFrom1970(const QString& text) {
  const QDateTime date = serverDate(text);
  return QString::number(date.isValid() ? double(date.toSecsSinceEpoch()) : 0.0, 'f', 6);
}

QString getCurrentLocalDate() { return QDateTime::currentDateTime().toString("yyyy-MM-dd HH:mm:ss"); }

QString getCurrentTimeByType(int type, const QDateTime& now) {
  constexpr const char* patterns[] = {"dd.MMM.yyyy", "H:mm:ss", "H:mm dd MMM. yyyy"};
  if (type < 1 || type > 3) return "";
  return QLocale(QLocale::English, QLocale::UnitedStates).toString(now, patterns[type - 1]).toUpper();
}

}  // namespace ZRUtilities
