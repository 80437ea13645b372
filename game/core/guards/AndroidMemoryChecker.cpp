/*
 * Measures the free memory in an endless routine and tells the rest of the game when it runs
 * short. The first instance survives scene changes, and a later one destroys its own object.
 * OnStart launches the routine, which updates the text, the flag and the event from the same
 * reading in each round.
 */
#include "game/core/guards/AndroidMemoryChecker.h"

#include "engine/device/Hardware.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/run/Device.h"
#include "engine/time/Routine.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"

REGISTER(AndroidMemoryChecker);

namespace {

constexpr int64_t kMebibyte = 1 << 20;
constexpr int64_t kLowMemory = 100 * kMebibyte;

}  // namespace

void AndroidMemoryChecker::Describe(Description<AndroidMemoryChecker>& type) {
  type.Field("memoryText", &AndroidMemoryChecker::memoryText);
}

void AndroidMemoryChecker::OnCreated() {
  // Comes before the test for a second instance, so the text is hidden in either case.
  if (memoryText) memoryText->Object().SetActive(false);
  if (Instance) return Object().Destroy();
  Instance = this;
  Object().KeepAcrossScenes();
}

void AndroidMemoryChecker::OnStart() {
  canCheckMemory = false;
  Run(CheckMemory());
}

// Without an answer from the system, the result is the device's whole memory, so the check for low
// memory then compares that. `canCheckMemory` tells the two cases apart, but it stays true after
// one answer even if a later call gets none.
int64_t AndroidMemoryChecker::GetAvailableMemory() {
  if (const std::optional<int64_t> bytes = Hardware::AvailableMemory()) {
    canCheckMemory = true;
    return *bytes;
  }
  DebugClass::DebugNormalMessage(" AndroidMemoryChecker: the system does not tell its free memory");
  return Device::Current().memoryMegabytes * kMebibyte;
}

int64_t AndroidMemoryChecker::GetTotalMemory() {
  const std::optional<int64_t> bytes = Hardware::TotalMemory();
  if (!bytes) DebugClass::DebugNormalMessage("AndroidMemeoryChecker :: errror : the system does not tell its memory");
  return bytes.value_or(0);
}

Routine AndroidMemoryChecker::CheckMemory() {
  while (true) {
    const int64_t available = GetAvailableMemory();
    if (memoryText) memoryText->SetPlain(Concat("availableMemory :", available));
    // Exactly 100 MiB, or 104857600 bytes, already counts as low.
    isMemoryEnoght = available > kLowMemory;
    if (!isMemoryEnoght) {
      Log::Error("<============ Low Memory : ", float(available) / kMebibyte, " ==============>\n");
      // Raised again in each round while memory stays low, so handlers must cope with repeated
      // calls.
      GameDelegates::RaiseOnLowMemory();
    }
    // Unscaled time keeps the check going while the game's time is stopped.
    co_await UnscaledSeconds(1);
  }
}
