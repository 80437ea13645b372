#pragma once

#include "engine/objects/Component.h"

// Opens the lava quest at home by itself: with a new cycle, a step to show, or a result.
class FrozenQuestAnimationPlayer final : public Component {
 public:
  static bool CheckForAnimationPlay();
  static void OnPlayAnimation();

 private:
  // The start of the cycle that he has been invited to; one invitation is enough.
  static inline int64_t offeredCycle = 0;
};
