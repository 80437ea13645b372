/*
 * Walks through an episode with the hands-on tasks switched on, and stops at one tool's task. The
 * number of gestures decides how far the work has got in the picture; with 0 the task is shown
 * untouched.
 */
#include "tests/driver/HandsOnStage.h"
#include "tools/driver/Hands.h"
#include "tools/driver/Screens.h"

namespace {

// Shows the hands-on task for `wanted` after `gestures` gestures, and skips those before it.
void ShowHandsOn(Game& game, int episode, const std::string& wanted, int gestures) {
  GuestStage stage(game, episode, true);
  // The name is compared first, so Hands::Skip is never called for the wanted task. For another
  // task the answer is whether Skip returned something other than 0.
  WalkHandsOnTasks(game, stage, [&](const std::string& thing) { return thing != wanted && Hands::Skip(game) != 0; });
  for (int gesture = 0; gesture < gestures; ++gesture) Hands::Work(game);
}

SCREEN("HandsOn/sponge", [](Game& game) { ShowHandsOn(game, 1, "wash", 1); });
SCREEN("HandsOn/scissors", [](Game& game) { ShowHandsOn(game, 2, "hair", 2); });
SCREEN("HandsOn/razor", [](Game& game) { ShowHandsOn(game, 2, "face", 1); });
SCREEN("HandsOn/comb", [](Game& game) { ShowHandsOn(game, 3, "hair", 1); });
SCREEN("HandsOn/present", [](Game& game) { ShowHandsOn(game, 2, "extra", 0); });
SCREEN("HandsOn/mirror", [](Game& game) { ShowHandsOn(game, 3, "outfit", 0); });
SCREEN("HandsOn/tweezers", [](Game& game) { ShowHandsOn(game, 4, "wash", 1); });
SCREEN("HandsOn/cucumber", [](Game& game) { ShowHandsOn(game, 5, "face", 1); });

}  // namespace
