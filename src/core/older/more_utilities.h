#pragma once

#include "core/utilities.h"

/// Helpers that no screen of today asks for.
namespace ZRUtilities {

QString currrentCountryCode();
QString currrentLocale();  // the server chooses by language alone, so these two say nothing
QString languageFolder();
bool isChineseClient();
QString dateFormat();  // the short one of the device's locale
QString getDays(const QString& serverDate,
                const QDateTime& now = QDateTime::currentDateTime());  // whole days since
double getTxtOneLineWidth(const QString&, const QFont&);
QString replaceTarget(const QString& target, const QString& value, const QString& text);
QString sanitizeInput(const QString&);
QString getEncryptedString(const QString&);  // as it is; passwords go through core::encipherPassword
QString getDecryptedString(const QString&);
QString findMyTagValue(const QString& text, const QString& tag, const QString& termination);
QString findMyTagNamed(const QString& text, const QString& name, const QString& separator);  // null: no value
QString getUUID();
QString applicationDocumentsDirectory();  // the caches folder itself
QString archiveFilePath();                // a key is appended to it as it stands
QString compilationDate();
kit::Picture roundCorners(const kit::Picture&);
double LantitudeLongitudeDist(double aLat, double aLon, double bLat, double bLon);   // metres
QString newCityNameFromLatitude(const QString& latitude, const QString& longitude);  // on a worker; "": unknown
void viewAllSubviews(const kit::View&);                                              // into the log
void resizeWebView(const kit::View& screen, double moreHeight, double moreY);        // the web page beside it
QVariantMap countryCodeList();                                                       // English name to two letters
QVariantMap categoryList();
QVariantMap permissionList();

}  // namespace ZRUtilities
