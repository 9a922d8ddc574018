#pragma once

#include <QString>
#include <functional>
#include <memory>

/// How the phone leads its sound, and whether it is held to the ear. A desktop has nothing to switch here:
/// what is set is kept for those who ask, and tests play the headset and the ear.
namespace kit::sound {

enum class Category { Playback, Record, PlayAndRecord };
void setCategory(Category);
Category category();

void useLoudspeaker(bool);  // otherwise a headset, or without one the earpiece
bool usesLoudspeaker();

QString route();  // "Headphone", "Speaker" or "Receiver"
enum class RouteChange { DeviceCame, DeviceWent };
[[nodiscard]] std::shared_ptr<void> onRouteChange(std::function<void(RouteChange)>);
void plugHeadset(bool);

/// Something louder, such as a call, begins or ends: all that plays pauses, and is told.
void interrupt(bool begins);
[[nodiscard]] std::shared_ptr<void> onInterrupt(std::function<void(bool begins)>);

void watchEar(bool);  // off: the sensor says nothing
bool isAtEar();
[[nodiscard]] std::shared_ptr<void> onEar(std::function<void(bool near)>);
void holdToEar(bool);

}  // namespace kit::sound
