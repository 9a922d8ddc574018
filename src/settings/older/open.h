#pragma once

/// What the older screens of other rooms open here.
namespace settings {

void openOlderMenu();

}  // namespace settings
