#pragma once

#include <QRectF>

#include "kit/text_input.h"

namespace invite {

/// A field above a list that leads to the people of that name.
void addPeopleSearch(kit::View& head, QRectF, const char* hint);

}  // namespace invite
