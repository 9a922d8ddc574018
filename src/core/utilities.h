#pragma once

#include <QDateTime>
#include <QFont>
#include <QPointF>
#include <QString>
#include <QVariantMap>

#include "kit/forward.h"
#include "kit/picture.h"

/// Checks, dates, measuring and other small things that every screen needs.
namespace ZRUtilities {

// Input checks
bool emailCheck(const QString&);
bool phoneNumCheck(const QString&);                     // 8 to 16 digits
bool chinaPhoneNumCheck(const QString&);                // 11 digits from 13, 15 or 18
QString phoneAmong(const QStringList& numbers);         // the first right one, without hyphens; null: none is
QString emailAmong(const QStringList& addresses);       // the first right one; null: none is
bool passwordCheck(const QString&);                     // 6 to 16 letters and digits
bool displayNameCheck(const QString&);                  // up to 20 wide: letters, digits, "_", "-", Chinese
int convertToInt(const QString&);                       // the width that counts for a name
QString processPhoneNumber(const QString&, bool trim);  // country prefix "86" taken off, or put before 11 digits

// Dates. The server writes "Tue, 5 Nov 2013 09:05:07 +0800"; a text that is no date gives a null text.
QDateTime serverDate(const QString&);
QString getTimeInterval(const QString& serverDate,
                        const QDateTime& now = QDateTime::currentDateTime());  // "5 minutes ago"
QString getShortTimeInterval(const QString& serverDate,
                             const QDateTime& now = QDateTime::currentDateTime());  // "5m"
QString getVersion7TimeInterval(const QString& serverDate, const QDateTime& now = QDateTime::currentDateTime());
QString getVersion7TimeIntervalWithInternetTime(const QString& localDate,
                                                const QDateTime& now = QDateTime::currentDateTime());
QString getTimeByYearMonthDate(const QString& serverDate);  // "MM-dd HH:mm"
QString getNowTimeByYearMonthDate();
QString getTimeIntervalFrom1970(const QString& serverDate);  // seconds with six decimals
QString getCurrentLocalDate();                               // "yyyy-MM-dd HH:mm:ss"
QString getCurrentTimeByType(int type, const QDateTime& now = QDateTime::currentDateTime());  // for a watermark

// Texts measured on one line, in whole points; a limit above 0 caps the answer
double getTxtLength(const QString&, double fontSize, double limit);
double getTxtLength(const QString&, const QFont&, double limit);
QPointF getLastStringPoint(const QString&, const QFont&, int width);  // where the last line ends

// Texts
QString escapeValue(const QString&);  // "&", "<" and ">" for the server

// Identifiers and places for files
QString guidGenerator();
QString getPath(const QString& fileName);  // in the caches folder

// Pictures and positions
kit::Picture resizeImage(const kit::Picture&, QSizeF size);  // stretched to exactly this size

}  // namespace ZRUtilities
