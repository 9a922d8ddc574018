#include "kit/aac.h"

#include "kit/part.h"

namespace kit {

static const SoundCodec* codec() {
  static const auto* const found = static_cast<const SoundCodec*>(part("kit-sound", "soundCodec"));
  return found;
}

std::unique_ptr<AacWriter> writeAac(const QString& file, int rate) {
  return codec() ? codec()->write(file, rate) : nullptr;
}

QByteArray decodeSound(const QByteArray& file, int rate) {
  return codec() ? codec()->decode(file, rate) : QByteArray();
}

}  // namespace kit
