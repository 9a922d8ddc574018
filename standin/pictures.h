#pragma once

#include <QByteArray>
#include <QImage>
#include <QList>

namespace standin {

namespace texts {
struct Photograph;
}

/// Photographs: squares cut out of those installed on this machine, and what people posted. A cut is made
/// when it is first asked for. Names: "cut-12" (any number), "wide-3" (2:1), "still-3"
/// (the left half of that), "filter-101" (one cut through that filter), "own-…" (posted).
class Pictures {
 public:
  Pictures(const QString& folder, const QString& made);

  QByteArray bytes(const QString& name, int width, const QByteArray& form);  // form: "jpg" or "webp"
  QString subject(quint32 number) const;    // what the cut of this number shows, such as "sea"
  QString keep(const QByteArray& picture);  // its new name; null: not a picture

 private:
  QImage made(const QString& name, int width) const;
  QString filterSample() const;

  const QString folder, cuts;
  const QList<const texts::Photograph*> present;
};

QByteArray drawMap(double lat, double lon);  // streets that look like streets, as a PNG

}  // namespace standin
