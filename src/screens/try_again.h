#pragma once

#include <functional>

struct Reply;
class ZRController;

namespace screens {

/// In the middle of a page that is empty because its content didn't come.
void offerToTryAgain(ZRController& page, const Reply& why, std::function<void()> load);

}  // namespace screens
