#pragma once

class QWindow;

namespace kit {

/// Tells the program's lifecycle as a desktop shows it: active while the user works in this window, in the
/// background while it is minimised, over when the program quits.
void followLifecycle(QWindow&);

/// On a display that is lower than the phone, such as a small one at a large scale, the program begins anew with
/// everything drawn smaller. Called before it has done anything.
void fitDisplay();

}  // namespace kit
