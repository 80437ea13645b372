#pragma once

#include <vector>

#include "engine/time/Routine.h"

namespace tilematch {

enum class VibrationIntensity { Light, Medium, Hard };

// Short pulses, while the player has them switched on.
class Vibration {
 public:
  // Milliseconds.
  static constexpr int64_t LIGHT_INTENSITY_DURATION = 15;
  static constexpr int64_t MEDIUM_INTENSITY_DURATION = 15;
  static constexpr int64_t HARD_INTENSITY_DURATION = 15;

  static void Vibrate(VibrationIntensity intensity);
  static void Vibrate(int64_t milliseconds);
  // Times off and on in turn; from the index `repeat` again and again, or once with -1.
  static void Vibrate(std::vector<int64_t> pattern, int repeat);
  static bool HasVibrator() { return IsOnMobile(); }
  // Ends a pattern.
  static void Cancel() { playing.Stop(); }
  static bool IsOnMobile();

 private:
  static inline Running playing;
};

}  // namespace tilematch
