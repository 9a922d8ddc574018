#include "kit/media.h"

#include "kit/part.h"

namespace kit::media {

const Devices* devices() {
  static const auto* const found = static_cast<const Devices*>(part("kit-media", "mediaDevices"));
  return found;
}

}  // namespace kit::media
