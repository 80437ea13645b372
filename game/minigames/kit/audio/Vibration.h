#pragma once

#include <vector>

#include "engine/time/Routine.h"

namespace tilematch {

enum class VibrationIntensity { Light, Medium, Hard };

// Makes the phone vibrate, unless the player has switched that off.
class Vibration {
 public:
  // These three are in milliseconds.
  static constexpr int64_t LIGHT_INTENSITY_DURATION = 15;
  static constexpr int64_t MEDIUM_INTENSITY_DURATION = 15;
  static constexpr int64_t HARD_INTENSITY_DURATION = 15;

  static void Vibrate(VibrationIntensity intensity);
  static void Vibrate(int64_t milliseconds);
  // `pattern` lists pauses and vibrations in turn, in milliseconds, beginning with a pause. At its end the pattern goes
  // on from the index `repeat`, or stops if that is -1.
  static void Vibrate(std::vector<int64_t> pattern, int repeat);
  static bool HasVibrator() { return IsOnMobile(); }
  // Stops a pattern that is running.
  static void Cancel() { playing.Stop(); }
  static bool IsOnMobile();

 private:
  static inline Running playing;
};

}  // namespace tilematch
