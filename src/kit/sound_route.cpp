#include "kit/sound_route.h"

#include "kit/listeners.h"

namespace kit::sound {
namespace {

struct Route {
  Category category = Category::Playback;
  bool loudspeaker = false, headset = false, earWatched = false, atEar = false;
  Listeners<RouteChange> changes;
  Listeners<bool> interruptions, ears;
};

Route& phone() {
  static Route& phone = *new Route;
  return phone;
}

}  // namespace

void setCategory(Category category) { phone().category = category; }
Category category() { return phone().category; }

void useLoudspeaker(bool on) { phone().loudspeaker = on; }
bool usesLoudspeaker() { return phone().loudspeaker; }

QString route() {
  if (phone().headset && !phone().loudspeaker) return "Headphone";
  return phone().loudspeaker || phone().category == Category::Playback ? "Speaker" : "Receiver";
}

std::shared_ptr<void> onRouteChange(std::function<void(RouteChange)> told) {
  return phone().changes.add(std::move(told));
}

void plugHeadset(bool in) {
  if (std::exchange(phone().headset, in) == in) return;
  if (in) phone().loudspeaker = false;  // the new device takes the sound
  phone().changes.tell(in ? RouteChange::DeviceCame : RouteChange::DeviceWent);
}

void interrupt(bool begins) { phone().interruptions.tell(begins); }
std::shared_ptr<void> onInterrupt(std::function<void(bool)> told) {
  return phone().interruptions.add(std::move(told));
}

void watchEar(bool on) { phone().earWatched = on; }
bool isAtEar() { return phone().earWatched && phone().atEar; }
std::shared_ptr<void> onEar(std::function<void(bool)> told) { return phone().ears.add(std::move(told)); }

void holdToEar(bool near) {
  if (std::exchange(phone().atEar, near) != near && phone().earWatched) phone().ears.tell(near);
}

}  // namespace kit::sound
