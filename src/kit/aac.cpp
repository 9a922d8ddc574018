#include "kit/aac.h"

#include <QCoreApplication>
#include <QLibrary>

namespace kit {

static const SoundCodec* codec() {
  static const SoundCodec* const found = [] {
    QLibrary library(QCoreApplication::applicationDirPath() + "/quarvo-sound.so");
    const auto* codec = reinterpret_cast<const SoundCodec*>(library.resolve("soundCodec"));
    if (!codec) qWarning("No sound: %s", qPrintable(library.errorString()));
    return codec;
  }();
  return found;
}

std::unique_ptr<AacWriter> writeAac(const QString& file, int rate) {
  return codec() ? codec()->write(file, rate) : nullptr;
}

QByteArray decodeSound(const QByteArray& file, int rate) {
  return codec() ? codec()->decode(file, rate) : QByteArray();
}

}  // namespace kit
