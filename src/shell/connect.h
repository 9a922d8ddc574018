#pragma once

namespace shell {

/// The common rooms know nothing of those above them: what they show or open there is handed down here, once,
/// before anything is shown.
void connectRooms();

}  // namespace shell
