#include "kit/device.h"

#include <ifaddrs.h>
#include <net/if.h>

#include <QFile>
#include <QLocale>
#include <atomic>
#include <string_view>

namespace kit {
namespace {

std::atomic<int> fetching = 0;
std::atomic<int> networkForTests = -1;

}  // namespace

Device& device() {
  static Device device = [] {
    Device phone;
    if (QLocale::system().language() != QLocale::Chinese) phone.language = "en";
    return phone;
  }();
  return device;
}

int freeMemoryMb() {
  QFile file("/proc/meminfo");
  if (!file.open(QFile::ReadOnly)) return 1024;
  for (const QByteArray& line : file.readAll().split('\n'))
    if (line.startsWith("MemAvailable:")) return int(line.simplified().split(' ').value(1).toLongLong() / 1024);
  return 1024;
}

Network network() {
  if (const int set = networkForTests; set >= 0) return Network(set);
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

void setNetworkForTests(std::optional<Network> network) { networkForTests = network ? int(*network) : -1; }

void networkBusy(bool on) { fetching += on ? 1 : -1; }

bool isNetworkBusy() { return fetching > 0; }

}  // namespace kit
