#pragma once

#include <QByteArray>
#include <QFileInfoList>
#include <QRect>

namespace standin {

/// Photographs: squares cut out of those installed on this machine, and what people posted. A cut is made
/// when it is first asked for. Names: "cut-12" (any number), "wide-3" (2:1), "own-5" (posted).
class Pictures {
 public:
  explicit Pictures(const QString& folder);

  QByteArray bytes(const QString& name, int width, const QByteArray& form);     // form: "jpg" or "webp"
  QString keep(const QByteArray& picture);          // its new name; null: not a picture

 private:
  QImage made(const QString& name, int width) const;

  const QString folder;
  const QFileInfoList photographs;
};

}  // namespace standin
