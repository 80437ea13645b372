/*
 * Plays the story to a chosen task through QuickStory and then shows the end of an episode, the
 * tabs of the task list or the hint for the first task.
 */
#include "tests/driver/QuickStory.h"
#include "tools/driver/Screens.h"

namespace {

void ShowEpisodeEnd(Game& game) {
  QuickStory::HomeAt(game, 41);
  QuickStory::Finish(game, 41);
  game.Tap("hud/tasks");
  game.UntilPopup("MansionEpisodeCompletePopup");
  game.Advance(4.5);
}

}  // namespace

SCREEN("MansionEpisodeCompletePopup", ShowEpisodeEnd);

SCREEN("TasksPopup/episodes", [](Game& game) {
  QuickStory::HomeAt(game, 17);
  Story::OpenList(game);
  game.Tap("storyTab");
});

SCREEN("TasksPopup/characters", [](Game& game) {
  QuickStory::HomeAt(game, 17);
  Story::OpenList(game);
  game.Tap("charactersTab");
});

// Continues from the finished episode: closing its popup with "done" comes first, and the wait
// gives what follows time to appear.
SCREEN("TasksPopup/episode-to-download", [](Game& game) {
  ShowEpisodeEnd(game);
  game.Tap("done");
  game.Advance(7);
});

SCREEN("MainScene/first-task-hint", [](Game& game) {
  Story::StartAt(1);
  game.Prefs().Set(DBKeys::Level, 2);
  game.Prefs().Set("FirstTaskHint", 0);
  GameSteps::GoHome(game);
});
