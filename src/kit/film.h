#pragma once

#include <QImage>
#include <QString>
#include <memory>

/// Films. What writes them is a library of its own, loaded with the first one, as it is with sound.
namespace kit {

/// Writes a film for any player (QuickTime, H.264 and AAC). The file is there once the film is finished; one that
/// is dropped before leaves nothing. Slow: for one worker at a time.
class FilmWriter {
 public:
  virtual ~FilmWriter() = default;
  virtual void write(const QImage&, double seconds) = 0;  // since the beginning, one after the other
  virtual void write(const std::int16_t* samples, int count) = 0;
  virtual bool finish() = 0;  // false: there is no film
};
std::unique_ptr<FilmWriter> writeFilm(const QString& file, QSize, int soundRate);  // 0: silent. Null: it can't be

/// What the library has to offer.
struct FilmCodec {
  std::unique_ptr<FilmWriter> (*write)(const QString& file, QSize, int soundRate);
};

}  // namespace kit
