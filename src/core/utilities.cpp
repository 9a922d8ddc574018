#include "core/utilities.h"

#include <QLocale>
#include <QPainter>
#include <QPainterPath>
#include <cmath>
#include <numbers>

#include "core/log.h"
#include "core/strings.h"
#include "kit/crypto.h"
#include "kit/files.h"
#include "kit/geometry.h"
#include "kit/http.h"
#include "kit/text_layout.h"
#include "kit/web_view.h"
#include "resources/embedded.h"

namespace ZRUtilities {
namespace {

bool isWholly(const QString& text, const char* pattern) {
  return core::grep(text, QRegularExpression::anchoredPattern(pattern));
}

}  // namespace

bool emailCheck(const QString& text) {
  return isWholly(text, R"([A-Za-z0-9._%+-]+@[A-Za-z0-9.-]+\.[A-Za-z]{2,4})");
}
bool phoneNumCheck(const QString& text) { return isWholly(text, "[0-9]{8,16}"); }
bool chinaPhoneNumCheck(const QString& text) { return isWholly(text, "1[358][0-9]{9}"); }
QString phoneAmong(const QStringList& numbers) {
  static const QRegularExpression signs(R"([-() ]|^\s*\+86)");  // as address books write them
  for (QString number : numbers)
    if (number.remove(signs); phoneNumCheck(number) || chinaPhoneNumCheck(number)) return number;
  return {};
}

QString emailAmong(const QStringList& addresses) {
  const auto right = std::find_if(addresses.begin(), addresses.end(), emailCheck);
  return right == addresses.end() ? QString() : *right;
}

bool passwordCheck(const QString& text) { return isWholly(text, "[A-Za-z0-9]{6,16}"); }

bool displayNameCheck(const QString& text) {
  const int width = convertToInt(text);
  return width >= 1 && width <= 20 && isWholly(text, "[一-龥A-Za-z0-9_-]+");
}

/// Counts bytes that aren't zero, which the server does too: 一 (U+4E00) is as wide as a letter.
int convertToInt(const QString& text) {
  int width = 0;
  for (const QChar c : text) width += (c.row() != 0) + (c.cell() != 0);
  return width;
}

QString processPhoneNumber(const QString& text, bool trim) {
  if (trim) return text.mid(2);
  return text.size() == 11 ? "86" + text : text;
}

QString currrentCountryCode() {
  const QString code = QLocale::territoryToCode(QLocale::system().territory());
  return code.size() == 2 ? code : "CN";
}

QString currrentLocale() { return ""; }
QString languageFolder() { return ""; }
bool isChineseClient() { return true; }

double getTxtLength(const QString& text, double fontSize, double limit) {
  return getTxtLength(text, kit::font(fontSize), limit);
}

double getTxtLength(const QString& text, const QFont& font, double limit) {
  const double width = text.isEmpty() ? 0 : kit::textSize(text, font).width();
  return limit > 0 && width > limit ? limit : std::ceil(width);
}

double getTxtOneLineWidth(const QString& text, const QFont& font) { return getTxtLength(text, font, 0); }

QPointF getLastStringPoint(const QString& text, const QFont& font, int width) {
  const QSizeF line = kit::textSize(text, font);
  if (line.width() <= width || width < 1) return {line.width(), 0};
  const QSizeF wrapped = kit::textSize(text, font, QSizeF(width, 1e6));
  const bool same = line.height() == wrapped.height();
  return {same ? wrapped.width() : double(int(line.width()) % width), wrapped.height() - line.height()};
}

QString replaceTarget(const QString& target, const QString& value, const QString& text) {
  return target.isEmpty() ? text : QString(text).replace(target, value);
}

QString escapeValue(const QString& text) {
  return QString(text).replace("&", "&amp;").replace("<", "&lt;").replace(">", "&gt;");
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

QString guidGenerator() { return kit::uuid(); }
QString getUUID() { return kit::uuid(); }
QString getPath(const QString& fileName) { return kit::cachesFolder() + '/' + fileName; }
QString applicationDocumentsDirectory() { return kit::cachesFolder(); }
QString archiveFilePath() { return kit::cachesFolder() + "/Quarvo_Archive"; }
QString compilationDate() { return "29-10-2013"; }

kit::Picture resizeImage(const kit::Picture& picture, QSizeF size) {
  QImage resized = picture.image.scaled(size.toSize(), Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  resized.setDevicePixelRatio(1);
  return kit::Picture(resized);
}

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
