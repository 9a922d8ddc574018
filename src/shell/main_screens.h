#pragma once

namespace shell {

void loadDelay();         // new main screens in place of all that lies above the launch screen
bool saveAddedAccount();  // tells who wanted to add one; false: nobody did, and nothing is stored
void openPushedPost();    // the one that the last tapped notification is about

}  // namespace shell
