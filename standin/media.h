#pragma once

#include <QByteArray>
#include <QHash>
#include <QImage>
#include <QString>
#include <mutex>

namespace standin {

class Pictures;

/// Voice notes and clips. "tune-12" is a short melody and "film-3" a slow look around a photograph, both made
/// when first asked for; "said-…" and "shot-…" are what people recorded.
class Media {
 public:
  Media(const QString& folder, const QString& made, Pictures& pictures);

  static int tuneLength(int number) { return 3 + number * 7 % 12; }  // seconds
  static constexpr int filmLength = 6;

  QString path(const QString& name);                  // the file; null: there is none
  QByteArray firstPicture(const QString& film);       // as a JPEG; empty: it can't be read
  QString keep(const QByteArray& bytes, bool video);  // its new name; null: neither sound nor film

 private:
  void makeTune(int number, const QString& file) const;
  void makeFilm(int number, const QString& file) const;

  const QString folder, made;
  Pictures& pictures;
  std::mutex making;
};

}  // namespace standin
