#pragma once

#include "kit/picture.h"

namespace screens {

/// The square picture of an outside service, in grey when it isn't in use; null: the service is unknown here.
kit::Picture servicePicture(const QString& service, bool isInUse = true);

}  // namespace screens
