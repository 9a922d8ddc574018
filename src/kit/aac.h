#pragma once

#include <QByteArray>
#include <QString>
#include <memory>

namespace kit {

/// Writes sound into an AAC file (ADTS) as it comes: 16 bits a sample, mono.
class AacWriter {
 public:
  AacWriter(const QString& file, int rate);
  ~AacWriter();
  bool isGood() const;
  void write(const std::int16_t* samples, int count);
  bool finish();  // false: the file is not whole

 private:
  struct Coder;
  std::unique_ptr<Coder> coder_;
};

/// The sound in a file of any usual kind as 16-bit mono samples; null: there is none.
QByteArray decodeSound(const QByteArray& file, int rate);

}  // namespace kit
