/*
 * Vibrates the phone once or in a pattern. Every pulse passes through the overload for
 * milliseconds, which checks the platform and the player's switch, so a change of the switch also
 * affects a running pattern.
 */
#include "game/minigames/kit/audio/Vibration.h"

#include "engine/device/System.h"
#include "engine/run/Device.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/tween/Tween.h"

namespace tilematch {

namespace {

constexpr float kMillisecond = 0.001f;

Routine PlayPattern(std::vector<int64_t> pattern, int repeat) {
  // With {0, 100, 50, 200} and a `repeat` of 2, the indexes run 0, 1, 2, 3, 2, 3 and so on. A
  // `repeat` of -1 becomes the largest size_t, which ends the loop.
  for (size_t i = 0; i < pattern.size(); i = i + 1 < pattern.size() ? i + 1 : size_t(repeat)) {
    if (i % 2 == 1) Vibration::Vibrate(pattern[i]);
    co_await UnscaledSeconds(float(pattern[i]) * kMillisecond);
  }
}

}  // namespace

void Vibration::Vibrate(VibrationIntensity intensity) {
  // The order must match VibrationIntensity, whose value is the index.
  constexpr int64_t kDurations[] = {LIGHT_INTENSITY_DURATION, MEDIUM_INTENSITY_DURATION, HARD_INTENSITY_DURATION};
  Vibrate(kDurations[int(intensity)]);
}

void Vibration::Vibrate(int64_t milliseconds) {
  if (IsOnMobile() && AudioController::IsVibrationEnabled())
    System::Current().Vibrate(float(milliseconds) * kMillisecond);
}

void Vibration::Vibrate(std::vector<int64_t> pattern, int repeat) {
  Cancel();
  playing = Tween::InvokeCoroutine(PlayPattern(std::move(pattern), repeat));
}

bool Vibration::IsOnMobile() {
  return Device::Current().platform == Platform::Android || Device::Current().platform == Platform::IOS;
}

}  // namespace tilematch
