#include "core/older/more_utilities.h"

#include <QLocale>
#include <QPainter>
#include <QPainterPath>
#include <cmath>
#include <numbers>

#include "core/log.h"
#include "core/strings.h"
#include "kit/crypto.h"
#include "kit/files.h"
#include "kit/http.h"
#include "kit/web_view.h"
#include "resources/embedded.h"

namespace ZRUtilities {

QString currrentCountryCode() {
  const QString code = QLocale::territoryToCode(QLocale::system().territory());
  return code.size() == 2 ? code : "CN";
}

QString currrentLocale() { return ""; }

QString languageFolder() { return ""; }

bool isChineseClient() { return true; }

QString dateFormat() { return QLocale::system().dateFormat(QLocale::ShortFormat); }

QString getDays(const QString& text, const QDateTime& now) {
  const QDateTime date = serverDate(text);
  return QString::number(date.isValid() ? std::max<qint64>(0, date.secsTo(now) / 86400) : 0);
}

double getTxtOneLineWidth(const QString& text, const QFont& font) { return getTxtLength(text, font, 0); }

QString replaceTarget(const QString& target, const QString& value, const QString& text) {
  return target.isEmpty() ? text : QString(text).replace(target, value);
}

QString sanitizeInput(const QString& text) { return replaceTarget("'", "\\'", text); }

QString getEncryptedString(const QString& text) { return text; }

QString getDecryptedString(const QString& text) { return text; }

QString findMyTagValue(const QString& text, const QString& tag, const QString& termination) {
  const qsizetype at = text.indexOf(tag);
  const QString rest = at < 0 ? QString() : text.mid(at + tag.size());
  if (rest.size() <= termination.size()) return "";
  const qsizetype end = rest.indexOf(termination);
  return end < 0 ? rest : rest.left(end);
}

QString findMyTagNamed(const QString& text, const QString& name, const QString& separator) {
  for (const QString& part : text.split(separator)) {
    const qsizetype at = part.indexOf(name + '=');
    if (at < 0) continue;
    const QString value = part.mid(at + name.size() + 1);
    return value.isEmpty() ? QString() : value;
  }
  return {};
}

QString getUUID() { return kit::uuid(); }

QString applicationDocumentsDirectory() { return kit::cachesFolder(); }

QString archiveFilePath() { return kit::cachesFolder() + "/Quarvo_Archive"; }

QString compilationDate() { return "29-10-2013"; }

kit::Picture roundCorners(const kit::Picture& picture) {
  const QRect whole(QPoint(), QSize(int(picture.size().width()), int(picture.size().height())));
  QImage rounded(whole.size(), QImage::Format_ARGB32_Premultiplied);
  rounded.fill(Qt::transparent);
  if (rounded.isNull()) return {};
  QPainter painter(&rounded);
  painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
  QPainterPath shape;
  shape.addRoundedRect(whole, 6, 6);
  painter.setClipPath(shape);
  painter.drawImage(whole, picture.image);
  painter.end();
  return kit::Picture(rounded);
}

double LantitudeLongitudeDist(double aLat, double aLon, double bLat, double bLon) {
  constexpr double earthRadius = 6378137, degree = std::numbers::pi / 180;
  const double across = std::sin((bLon - aLon) * degree / 2), along = std::sin((bLat - aLat) * degree / 2);
  const double chord = along * along + std::cos(aLat * degree) * std::cos(bLat * degree) * across * across;
  return 2 * earthRadius * std::asin(std::sqrt(std::min(chord, 1.0)));
}

QString newCityNameFromLatitude(const QString& latitude, const QString& longitude) {
  kit::http::Request request;
  request.headers = {{"User-Agent", "Mozilla/5.0"}, {"X-Quarvo-UA", "Mozilla/5.0"}};
  request.url =
      "https://places.example/geo?output=csv&q=" + core::encodeToPercentEscapeString(latitude + ',' + longitude);
  const kit::http::Reply answer = kit::http::send(request);
  if (!answer.ok()) return "";
  const QString reply = QString::fromUtf8(answer.body);
  const QStringList quoted = reply.split('"');
  const QString address = quoted.value(1, reply);
  const QString name = address.split(',').value(1, address);
  return name.size() > 12 ? "  " + name.left(10) + "..." : name;
}

void viewAllSubviews(const kit::View& view) {
  for (const auto& subview : view.subviews()) {
    core::log(QString("%1 at %2, %3").arg(typeid(*subview).name()).arg(subview->x()).arg(subview->y()));
    viewAllSubviews(*subview);
  }
}

void resizeWebView(const kit::View& screen, double moreHeight, double moreY) {
  if (const kit::View* parent = screen.superview())
    for (const auto& view : parent->subviews())
      if (dynamic_cast<kit::WebView*>(view.get()))
        return view->setFrame(view->frame().adjusted(0, moreY, 0, moreY + moreHeight));
}

QVariantMap countryCodeList() { return resources::embedded::rows("countries.json").toVariantMap(); }

QVariantMap categoryList() { return resources::embedded::rows("categories.json").toVariantMap(); }

QVariantMap permissionList() { return {}; }

}  // namespace ZRUtilities
