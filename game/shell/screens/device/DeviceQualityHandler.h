#pragma once

#include "engine/objects/Component.h"

// Sets the lowest drawing quality on weak devices, and counts how often the system warns of low memory.
class DeviceQualityHandler final : public Component {
 public:
  static constexpr char PrefKey[] = "LowMemoryEventCount";
  static constexpr int LowQualityThreshold = 2012;

  void Initialize();
  void Dispose() { isWatching = false; }
  void OnLowMemory() override;

  bool IsLowQuality() const { return deviceYear != 0 && deviceYear <= LowQualityThreshold; }
  // Roughly the year in which this device was new, estimated from its memory and processor. 0 until Initialize has run.
  int DeviceYear() const { return deviceYear; }

 private:
  int deviceYear = 0;
  int _lowMemoryEventCount = 0;
  bool isWatching = false;
};
