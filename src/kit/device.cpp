#include "kit/device.h"

#include <ifaddrs.h>
#include <net/if.h>

#include <QElapsedTimer>
#include <QFile>
#include <QLocale>
#include <atomic>
#include <mutex>
#include <string_view>

#include "kit/listeners.h"
#include "kit/tasks.h"

namespace kit {
namespace {

std::atomic<int> asking = 0;

Listeners<bool>& busySigns() {
  static Listeners<bool>& all = *new Listeners<bool>;  // a worker may outlive main()
  return all;
}

}  // namespace

Device& device() {
  static Device device = [] {
    Device phone{.appVersion = APP_VERSION, .appBuild = APP_BUILD};
    if (QLocale::system().language() != QLocale::Chinese) phone.language = "en";
    return phone;
  }();
  return device;
}

static int readFreeMemory() {
  QFile file("/proc/meminfo");
  if (!file.open(QFile::ReadOnly)) return 1024;
  for (const QByteArray& line : file.readAll().split('\n'))
    if (line.startsWith("MemAvailable:")) return int(line.simplified().split(' ').value(1).toLongLong() / 1024);
  return 1024;
}

/// Asked for each picture, so it is read only now and then.
int freeMemoryMb() {
  static std::mutex lock;
  static QElapsedTimer age;
  static int known = 0;
  const std::lock_guard hold(lock);
  if (!age.isValid() || age.hasExpired(500)) {
    known = readFreeMemory();
    age.start();
  }
  return known;
}

Network network() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return Network::None;
  Network best = Network::None;
  for (const ifaddrs* one = all; one; one = one->ifa_next) {
    const bool usable =
        one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
    if (!usable || !(one->ifa_flags & IFF_RUNNING) || (one->ifa_flags & IFF_LOOPBACK)) continue;
    const std::string_view name = one->ifa_name;
    const bool mobile = name.starts_with("ww") || name.starts_with("ppp");
    if (!mobile) best = Network::Wifi;
    if (mobile && best == Network::None) best = Network::Mobile;
  }
  freeifaddrs(all);
  return best;
}

void networkBusy(bool on) {
  const int before = asking.fetch_add(on ? 1 : -1);
  if (before == (on ? 0 : 1)) onMain([] { busySigns().tell(asking > 0); });
}

std::shared_ptr<void> onNetworkBusy(std::function<void(bool)> told) { return busySigns().add(std::move(told)); }

}  // namespace kit
