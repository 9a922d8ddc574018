#pragma once

#include <QString>
#include <functional>
#include <memory>

namespace kit {

/// What the phone says of itself. Tests and start options may change it before the first window.
struct Device {
  QString systemVersion = "7.1";
  QString model = "iPhone5,2";
  QString language = "zh-Hans";  // "en" or "zh-Hans", from the user's locale
  QString appVersion, appBuild;  // such as "7.0" and "1", from CMakeLists.txt
  double screenHeight = 568;
};
Device& device();

int freeMemoryMb();  // what programs could still take, not what lies idle

enum class Network { None, Wifi, Mobile };
Network network();

/// The sign in the status band that the server is being asked; calls are counted. Any thread.
void networkBusy(bool);
[[nodiscard]] std::shared_ptr<void> onNetworkBusy(std::function<void(bool)>);  // heard on the main thread

}  // namespace kit
