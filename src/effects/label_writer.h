#pragma once

#include "effects/open.h"

namespace effects {

/// Lets the user write it, or change what it says. `written` gets it once it says something.
void writeLabel(const Ornament&, std::function<void(const Ornament&)> written);

}  // namespace effects
