#pragma once

namespace kit {

/// Something that a library beside the program has to offer; null: it isn't there. What only few need, and stands
/// on large libraries, is a part of its own, so that the program starts without it.
const void* part(const char* library, const char* name);

}  // namespace kit
