#include "effects/filter_text.h"

#include <QDir>
#include <QImageReader>
#include <QJsonArray>
#include <QPainter>

#include "core/reply.h"
#include "effects/tone.h"
#include "kit/text_table.h"

namespace effects {
namespace {

constexpr int widest = 2048;  // pixels of a picture in a package
constexpr int mostStickers = 60, stickerSize = 512;

/// Reads members, and remembers whether any of them asked for what can't be.
class Words {
 public:
  Words(const QJsonObject& text, const QString& folder) : text_(text), folder_(folder) {}
  bool good = true;

  double share(const char* key) { return number(text_.value(key), 0, 0, 1); }
  double number(const QJsonValue& value, double otherwise, double least, double most) {
    if (value.isUndefined()) return otherwise;
    const double found = value.toDouble(least - 1);
    if (found < least || found > most) good = false;
    return found;
  }

  QPointF place(const QJsonValue& pair, QPointF otherwise = {0.5, 0.5}) {
    return {number(pair[0], otherwise.x(), -1, 2), number(pair[1], otherwise.y(), -1, 2)};
  }

  QPolygonF line(const QJsonValue& list) {
    QPolygonF points;
    for (const QJsonValue& point : list.toArray()) points << place(point);
    if (points.size() == 1 || points.size() > 32) good = false;
    return points;
  }

  QImage picture(const QJsonValue& named) {
    if (named.isUndefined()) return {};
    const QString name = named.toString();
    QImageReader reader(folder_ + '/' + name);
    reader.setAutoTransform(true);
    const QSize size = reader.size();
    const bool inFolder = !folder_.isEmpty() && !name.isEmpty() && !name.contains('/') && !name.contains('\\');
    const QImage read =
        inFolder && size.isValid() && size.width() <= widest && size.height() <= widest ? reader.read() : QImage();
    good = good && !read.isNull();
    return read;
  }

  /// A picture of the package, or one colour that spreads from a place.
  QImage texture(const char* key, QColor around) {
    const QJsonValue value = text_.value(key);
    if (!value.isObject()) return picture(value);
    QImage image(256, 256, QImage::Format_RGB32);
    QRadialGradient spot(place(value["at"]) * 256, 256 * number(value["reach"], 1, 0.05, 3));
    spot.setColorAt(0, QColor(value["color"].toString()));
    spot.setColorAt(1, around);
    QPainter(&image).fillRect(image.rect(), spot);
    return image;
  }

  std::vector<QImage> stickers() {
    std::vector<QImage> all;
    const QJsonArray names = text_.value("stickers").toArray();
    good = good && names.size() <= mostStickers;
    for (const QJsonValue& name : names) {
      if (!good) break;
      const QImage whole = picture(name);
      const bool fits = std::max(whole.width(), whole.height()) <= stickerSize;
      all.push_back(fits ? whole
                         : whole.scaled(stickerSize, stickerSize, Qt::KeepAspectRatio, Qt::SmoothTransformation));
    }
    return all;
  }

  QStringList watermarks(const QString& language) {
    QStringList all;
    for (const QJsonValue& one : text_.value("watermarks").toArray()) all << reply::text(one, language);
    all.removeAll(QString());
    return all;
  }

  Recipe::Colors colors() {
    const QJsonArray rows = text_.value("colors").toArray();
    if (rows.isEmpty()) return saturated(number(text_.value("saturation"), 1, 0, 3));
    Recipe::Colors colors{};
    for (int to = 0; to < 3; ++to)
      for (int from = 0; from < 4; ++from)
        colors[size_t(to)][size_t(from)] = float(number(rows[to][from], 0, -4, 4));
    return colors;
  }

  std::vector<QRgba64> levels() {
    const QImage table = picture(text_.value("lookup"));
    const QJsonValue curves = text_.value("curves");
    if (table.isNull() && curves.isUndefined()) return {};
    if (table.isNull())
      return lookup({line(curves["all"]), line(curves["red"]), line(curves["green"]), line(curves["blue"])});
    if (table.width() != 256) good = false;
    std::vector<QRgba64> levels;
    for (int x = 0; x < 256 && good; ++x) levels.push_back(QRgba64::fromArgb32(table.pixel(x, 0)));
    return levels;
  }

  Recipe::Blur blur() {
    const QJsonValue text = text_.value("blur");
    const QString kind = text["kind"].toString();
    Recipe::Blur blur;
    if (text.isUndefined()) return blur;
    blur.kind = kind == "line"     ? Recipe::Blur::Line
                : kind == "circle" ? Recipe::Blur::Circle
                                   : Recipe::Blur::Everywhere;
    blur.center = place(text["at"]);
    blur.reach = number(text["reach"], blur.reach, 0.01, 1);
    blur.angle = number(text["angle"], 0, -360, 360);
    blur.strength = number(text["strength"], blur.strength, 0, 1);
    return blur;
  }

 private:
  const QJsonObject& text_;
  const QString& folder_;
};

}  // namespace

std::optional<ZRImageFilterObj> readFilter(const QString& id, const QJsonObject& text, const QString& folder) {
  Words words(text, folder);
  const char* language = kit::isEnglish() ? "en" : "zh";
  ZRImageFilterObj filter{
      .id = id, .name = reply::text(text, language), .notice = reply::text(text.value("notice"), language)};
  filter.recipe = {.blur = words.blur(),
                   .clarity = words.number(text.value("clarity"), 0, -1, 1),
                   .glow = words.share("glow"),
                   .colors = words.colors(),
                   .lookup = words.levels(),
                   .skin = words.share("skin"),
                   .light = words.texture("light", Qt::black),
                   .shade = words.texture("shade", Qt::white),
                   .vignette = words.share("vignette"),
                   .grain = words.share("grain"),
                   .frame = words.picture(text.value("frame"))};
  filter.stickers = words.stickers();
  filter.watermarks = words.watermarks(language);
  if (!words.good || id.toInt() <= 0 || filter.name.isEmpty()) return {};
  return filter;
}

}  // namespace effects
