#include "core/utilities.h"

#include <QPainterPath>
#include <cmath>

#include "core/strings.h"
#include "kit/crypto.h"
#include "kit/files.h"
#include "kit/geometry.h"
#include "kit/text_layout.h"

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

double getTxtLength(const QString& text, double fontSize, double limit) {
  return getTxtLength(text, kit::font(fontSize), limit);
}

double getTxtLength(const QString& text, const QFont& font, double limit) {
  const double width = text.isEmpty() ? 0 : kit::textSize(text, font).width();
  return limit > 0 && width > limit ? limit : std::ceil(width);
}

QPointF getLastStringPoint(const QString& text, const QFont& font, int width) {
  const QSizeF line = kit::textSize(text, font);
  if (line.width() <= width || width < 1) return {line.width(), 0};
  const QSizeF wrapped = kit::textSize(text, font, QSizeF(width, 1e6));
  const bool same = line.height() == wrapped.height();
  return {same ? wrapped.width() : double(int(line.width()) % width), wrapped.height() - line.height()};
}

QString escapeValue(const QString& text) {
  return QString(text).replace("&", "&amp;").replace("<", "&lt;").replace(">", "&gt;");
}

QString guidGenerator() { return kit::uuid(); }
QString getPath(const QString& fileName) { return kit::cachesFolder() + '/' + fileName; }
kit::Picture resizeImage(const kit::Picture& picture, QSizeF size) {
  QImage resized = picture.image.scaled(size.toSize(), Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  resized.setDevicePixelRatio(1);
  return kit::Picture(resized);
}

}  // namespace ZRUtilities
