#pragma once

#include <QByteArray>
#include <QString>
#include <memory>

/// Sound files. What reads and writes them stands on very large libraries, so it is a library of its own that is
/// loaded with the first sound: the program starts without it.
namespace kit {

/// Writes sound into an AAC file (ADTS) as it comes: 16 bits a sample, mono.
class AacWriter {
 public:
  virtual ~AacWriter() = default;
  virtual void write(const std::int16_t* samples, int count) = 0;
  virtual bool finish() = 0;  // false: the file is not whole
};
std::unique_ptr<AacWriter> writeAac(const QString& file, int rate);  // null: it can't be written

/// The sound in a file of any usual kind as 16-bit mono samples; null: there is none.
QByteArray decodeSound(const QByteArray& file, int rate);

/// What the library has to offer.
struct SoundCodec {
  std::unique_ptr<AacWriter> (*write)(const QString& file, int rate);
  QByteArray (*decode)(const QByteArray& file, int rate);
};

}  // namespace kit
