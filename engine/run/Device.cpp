/*
 * Holds the current Device, which Change replaces as a whole, and builds the presets. A preset
 * sets only what differs from the defaults in the struct, so Tablet keeps 8 cores.
 */
#include "engine/run/Device.h"

#include "engine/objects/PerApp.h"

namespace {

constexpr float kMillimetresPerInch = 25.4f;

PerApp<Device> current;

}  // namespace

Event<> Device::OnChanged;

const char* Device::InstalledVersion() { return MANOR_VERSION; }

Device Device::Phone() { return {}; }

Device Device::LongPhone() { return {.width = 2400, .height = 1080, .unsafe = {.left = 130, .right = 130}}; }

Device Device::Tablet() { return {.width = 2048, .height = 1536, .dotsPerInch = 264}; }

std::optional<Device> Device::Named(std::string_view name) {
  if (name == "phone") return Phone();
  if (name == "long") return LongPhone();
  if (name == "tablet") return Tablet();
  return std::nullopt;
}

const Device& Device::Current() { return *current; }

void Device::Change(const Device& device) {
  *current = device;
  // Comes after the assignment, so that listeners who call Current get the new device.
  OnChanged.Raise();
}

Box Device::SafeArea() const {
  // For LongPhone the corners are (130, 0) and (2270, 1080).
  return {{unsafe.left, unsafe.bottom}, {float(width) - unsafe.right, float(height) - unsafe.top}};
}

float Device::PixelsPerMillimetre() const { return dotsPerInch / kMillimetresPerInch; }
