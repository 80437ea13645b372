/*
 * Plays a guest's make-over or a room's renovation up to one choice and stops with that choice's
 * panel open. Both helpers follow the same path: begin the opening tasks, let the story end,
 * settle the earlier choices in their fixed order, then open the wanted panel and pick.
 */
#include "tests/driver/GuestStage.h"
#include "tools/driver/Screens.h"

namespace {

// Plays the make-over up to `thing`, and leaves its panel open with the second option picked.
void ShowGuestChoice(Game& game, int episode, const std::string& thing) {
  GuestStage stage(game, episode);
  stage.Begin({"wash"});
  stage.UntilStoryEnds();
  // The order matters, since the loop stops at the wanted thing. For "face" only the hair is
  // chosen before; "extra" matches no entry, so all three are.
  for (const std::string earlier : {"hair", "face", "outfit"}) {
    if (earlier == thing) break;
    stage.Choose(earlier, {2});
  }
  // Hair is chosen once and then begun again, and the pick below uses 1 instead of 0 as its first
  // argument for this second round.
  if (thing == "hair") stage.Choose(thing, {1});
  stage.Begin({thing});
  stage.UntilPanel();
  stage.Pick(thing == "hair" ? 1 : 0, 1);
  // Waits until the guest has stopped blinking.
  game.Advance(1.5);
}

void ShowRoomChoice(Game& game, int episode, const std::string& thing) {
  GuestStage stage(game, episode);
  stage.Begin({"clutter", "window"});
  stage.UntilStoryEnds();
  // "main" stops after the walls and the floor, while "second" isn't in the list and so runs
  // through all three.
  for (const std::string earlier : {"walls", "floor", "main"}) {
    if (earlier == thing) break;
    stage.Choose(earlier, {0});
  }
  stage.Begin({thing});
  stage.UntilPanel();
  stage.Pick(0, 1);
}

SCREEN("Choice/hair", [](Game& game) { ShowGuestChoice(game, 1, "hair"); });
SCREEN("Choice/face", [](Game& game) { ShowGuestChoice(game, 2, "face"); });
SCREEN("Choice/outfit", [](Game& game) { ShowGuestChoice(game, 3, "outfit"); });
SCREEN("Choice/extra", [](Game& game) { ShowGuestChoice(game, 1, "extra"); });
SCREEN("Choice/sofa", [](Game& game) { ShowRoomChoice(game, 1, "main"); });
SCREEN("Choice/fireplace", [](Game& game) { ShowRoomChoice(game, 1, "second"); });

}  // namespace
