#pragma once

#include <cstdint>

#include "engine/objects/Component.h"

class Text;

// Samples the free memory once a second, and raises GameDelegates::OnLowMemory while 100 MiB or less are left.
class AndroidMemoryChecker final : public Component {
 public:
  static inline Ref<AndroidMemoryChecker> Instance;
  static void Describe(Description<AndroidMemoryChecker>& type);

  // In bytes. Where the system does not tell, the first gives the device's whole memory and the second 0.
  int64_t GetAvailableMemory();
  static int64_t GetTotalMemory();

  void OnCreated() override;
  void OnStart() override;

  // Whether the system has answered once.
  bool canCheckMemory = false;
  bool isMemoryEnoght = true;

 private:
  Routine CheckMemory();

  Ref<Text> memoryText;
};
