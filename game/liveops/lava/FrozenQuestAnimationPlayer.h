#pragma once

#include "engine/objects/Component.h"

// Opens the lava quest by itself on the main screen: for a new cycle, for a climb that the player has not seen yet, and
// for the result. SessionStartList calls these two functions.
class FrozenQuestAnimationPlayer final : public Component {
 public:
  static bool CheckForAnimationPlay();
  static void OnPlayAnimation();

 private:
  // The start of the cycle to which the player was invited last. Keeps the game from inviting them to the same cycle
  // twice.
  static inline int64_t offeredCycle = 0;
};
