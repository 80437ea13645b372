/*
 * Estimates the device's year once in Initialize and lowers the drawing quality if the year is
 * known and old enough. Low-memory warnings count only between Initialize and Dispose.
 */
#include "game/shell/screens/device/DeviceQualityHandler.h"

#include "engine/device/Quality.h"
#include "engine/objects/Description.h"
#include "game/core/guards/DeviceHelperMethods.h"
#include "game/core/store/SPrefs.h"

REGISTER(DeviceQualityHandler);

void DeviceQualityHandler::Initialize() {
  deviceYear = DeviceHelperMethods::GetDeviceYear();
  isWatching = true;
  if (IsLowQuality()) Quality::SetLevel(Quality::kLowest);
}

void DeviceQualityHandler::OnLowMemory() {
  if (!isWatching) return;
  SPrefs::SetInt(PrefKey, ++_lowMemoryEventCount);
  // Saved at once, because the system may end the app soon after such a warning.
  SPrefs::Save();
}
