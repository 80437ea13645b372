#pragma once

#include <cstdint>

#include "engine/objects/Component.h"

class Text;

// Checks the free memory every second, and raises GameDelegates::OnLowMemory each time only 100 MiB or less are left.
class AndroidMemoryChecker final : public Component {
 public:
  static inline Ref<AndroidMemoryChecker> Instance;
  static void Describe(Description<AndroidMemoryChecker>& type);

  // These two return bytes. If the system doesn't tell, the first returns the device's whole memory, and the second 0.
  int64_t GetAvailableMemory();
  static int64_t GetTotalMemory();

  void OnCreated() override;
  void OnStart() override;

  // True once the system has told how much memory is free.
  bool canCheckMemory = false;
  bool isMemoryEnoght = true;

 private:
  Routine CheckMemory();

  Ref<Text> memoryText;
};
