/*
 * Walks through the guest's tasks one by one, each in its own cutscene, and lets the caller do the
 * manual part.
 */
#include "tests/driver/HandsOnStage.h"

#include "game/meta/makeover/episodes/MainTask.h"
#include "tools/driver/Game.h"
#include "tools/driver/Hands.h"

void WalkHandsOnTasks(Game& game, GuestStage& stage, const std::function<bool(const std::string&)>& work) {
  for (const std::string thing : {"wash", "hair", "colour", "face", "outfit", "extra"}) {
    const int column = thing == "colour" ? 1 : 0;
    // Colour isn't a task of its own but the second column of the hair task.
    stage.Begin({column == 1 ? "hair" : thing});
    if (thing != "wash") {
      stage.UntilPanel();
      stage.Pick(column, 1);
      stage.Confirm();
    }
    // A task without manual work just ends its story, so either outcome stops the wait.
    game.Until("a hands-on task or the story", [&] { return Hands::IsShowing(game) || !stage.IsStoryWaiting(); });
    if (Hands::IsShowing(game) && !work(thing)) return;
    stage.UntilStoryEnds();
  }
}
