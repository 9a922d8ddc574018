#pragma once

class ZRController;

namespace login {

/// Whether the last user is still signed in. What is left of a login that can't be used is cleared.
bool hasStoredLogin();

/// Signs the last user in anew, as each start does. Whoever has been in before sees the main screens at once;
/// the others wait under the launch screen's overlay.
void logInAgain(ZRController& launchScreen);

}  // namespace login
