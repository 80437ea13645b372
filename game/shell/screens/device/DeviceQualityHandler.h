#pragma once

#include "engine/objects/Component.h"

// Tells a weak device from a strong one, and counts the system's warnings of low memory.
class DeviceQualityHandler final : public Component {
 public:
  static constexpr char PrefKey[] = "LowMemoryEventCount";
  static constexpr int LowQualityThreshold = 2012;

  void Initialize();
  void Dispose() { isWatching = false; }
  void OnLowMemory() override;

  bool IsLowQuality() const { return deviceYear != 0 && deviceYear <= LowQualityThreshold; }
  // When a device like this one was new, by its memory and processor.
  int DeviceYear() const { return deviceYear; }

 private:
  int deviceYear = 0;
  int _lowMemoryEventCount = 0;
  bool isWatching = false;
};
