#pragma once

namespace shell {

void loadDelay();       // new main screens in place of all that lies above the launch screen
void openPushedPost();  // the one that the last tapped notification is about

}  // namespace shell
