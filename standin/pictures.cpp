#include "standin/pictures.h"

#include <webp/encode.h>

#include <QBuffer>
#include <QDir>
#include <QImageReader>
#include <QPainter>
#include <QRandomGenerator>
#include <QRegularExpression>
#include <QSaveFile>
#include <QUuid>

#include "standin/seed/texts.h"
#include "standin/shop.h"

namespace standin {

using namespace texts;

static QString pathOf(const Photograph& photograph) { return QString("/usr/share/") + photograph.file; }

static QList<const Photograph*> installed() {
  QList<const Photograph*> found;
  for (const Photograph& photograph : photographs)
    if (QFile::exists(pathOf(photograph))) found << &photograph;
  return found;
}

Pictures::Pictures(const QString& folder, const QString& made)
    : folder(folder), cuts(made + "/cuts"), present(installed()) {
  QDir().mkpath(cuts);
  QDir(folder).mkpath("posted");
}

/// A region of its own for each number: any place, most of the photograph or all of it.
static QRect region(QSize whole, double ratio, quint32 number) {
  QRandomGenerator chance(number * 2654435761u);
  const double share = 0.7 + 0.3 * chance.generateDouble();
  const double height = share * std::min<double>(whole.height(), whole.width() / ratio);
  const QSize size(int(height * ratio), int(height));
  return {QPoint(int(chance.generateDouble() * (whole.width() - size.width())),
                 int(chance.generateDouble() * (whole.height() - size.height()))),
          size};
}

QString Pictures::subject(quint32 number) const {
  return present.isEmpty() ? QString() : present[number % present.size()]->subject;
}

static QImage gradient(quint32 number, QSize size) {
  QImage image(size, QImage::Format_RGB32);
  QLinearGradient sky(0, 0, size.width(), size.height());
  sky.setColorAt(0, QColor::fromHsv(int(number * 47 % 360), 90, 230));
  sky.setColorAt(1, QColor::fromHsv(int(number * 47 % 360 + 60) % 360, 140, 150));
  QPainter(&image).fillRect(image.rect(), sky);
  return image;
}

/// Grass before the sea, as the client shows its own filters, if it is there.
QString Pictures::filterSample() const {
  const auto dune =
      std::ranges::find_if(present, [](const auto* one) { return QString(one->file).endsWith("Dune.jpg"); });
  return "cut-" + QString::number(dune == present.end() ? 0 : dune - present.begin());
}

QImage Pictures::made(const QString& name, int width) const {
  const quint32 number = name.section('-', 1).toUInt();
  const double ratio = name.startsWith("wide") ? 2 : 1;
  const QSize size(width, int(width / ratio));
  if (name.startsWith("filter")) return throughFilter(name.section('-', 1), made(filterSample(), width));
  const bool own = name.startsWith("own");
  if (!own && present.isEmpty()) return gradient(number, size);

  QImageReader reader(own ? folder + "/posted/" + name : pathOf(*present[number % present.size()]));
  reader.setAutoTransform(own);
  if (own) {
    const QImage image = reader.read();
    return image.width() > width ? image.scaledToWidth(width, Qt::SmoothTransformation) : image;
  }
  // Scaled before it is cut: the decoder then skips what isn't needed.
  QRect clip = region(reader.size(), ratio, number);
  if (name.startsWith("still")) clip = region(reader.size(), 2, number), clip.setWidth(clip.height());
  const double scale = double(width) / clip.width();
  reader.setScaledSize(reader.size() * scale);
  reader.setScaledClipRect({clip.topLeft() * scale, size});
  return reader.read();
}

static QByteArray encoded(const QImage& image, const QByteArray& form) {
  QByteArray bytes;
  if (form == "webp") {
    const QImage rgb = image.convertToFormat(QImage::Format_RGB888);
    uint8_t* made = nullptr;
    const size_t size =
        WebPEncodeRGB(rgb.constBits(), rgb.width(), rgb.height(), int(rgb.bytesPerLine()), 82, &made);
    bytes = QByteArray(reinterpret_cast<const char*>(made), qsizetype(size));
    WebPFree(made);
  } else {
    QBuffer buffer(&bytes);
    image.save(&buffer, "jpg", 86);
  }
  return bytes;
}

QByteArray Pictures::bytes(const QString& name, int width, const QByteArray& form) {
  static const QRegularExpression known("^((cut|wide|still|filter)-[0-9]{1,9}|own-[0-9a-f]{32})$");
  if (!known.match(name).hasMatch() || width < 16 || width > 1280) return {};
  const QString path = QString("%1/%2-%3.%4")
                           .arg(name.startsWith("own") ? folder + "/posted" : cuts, name)
                           .arg(width)
                           .arg(QString::fromLatin1(form));
  QFile cut(path);
  if (cut.open(QIODevice::ReadOnly)) return cut.readAll();

  const QImage image = made(name, width);
  if (image.isNull()) return {};
  const QByteArray bytes = encoded(image, form);
  QSaveFile file(path);
  if (file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size()) file.commit();
  return bytes;
}

QString Pictures::keep(const QByteArray& picture) {
  QBuffer buffer;
  buffer.setData(picture);
  if (!QImageReader(&buffer).canRead()) return {};
  const QString name = "own-" + QUuid::createUuid().toString(QUuid::Id128);
  QSaveFile file(folder + "/posted/" + name);
  return file.open(QIODevice::WriteOnly) && file.write(picture) == picture.size() && file.commit() ? name
                                                                                                   : QString();
}

QByteArray drawMap(double lat, double lon) {
  QImage image(612, 200, QImage::Format_RGB32);
  image.fill(QColor("#EEF1F2"));
  QPainter painter(&image);
  painter.setRenderHint(QPainter::Antialiasing);
  QRandomGenerator chance(quint32(lat * 1000) * 31 + quint32(lon * 1000));
  painter.fillRect(QRect(chance.bounded(400), chance.bounded(100), 150, 90), QColor("#D6E8CF"));
  painter.setPen(QPen(QColor("#BFDDEB"), 22));
  painter.drawLine(0, chance.bounded(200), 612, chance.bounded(200));
  for (int street = 0; street < 16; ++street) {
    painter.setPen(QPen(Qt::white, street < 4 ? 10 : 4));
    const int start = chance.bounded(612), lean = chance.bounded(60) - 30;
    if (street % 2)
      painter.drawLine(start, 0, start + lean, 200);
    else
      painter.drawLine(0, start % 200, 612, start % 200 + lean);
  }
  painter.setPen(QPen(Qt::white, 3));
  painter.setBrush(QColor("#40B3D9"));
  painter.drawEllipse(QPoint(306, 100), 9, 9);
  painter.end();
  QByteArray bytes;
  QBuffer buffer(&bytes);
  image.save(&buffer, "png");
  return bytes;
}

}  // namespace standin
