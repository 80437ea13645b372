#pragma once

#include <vector>

#include "tools/driver/Cutscenes.h"

class Game;

// Plays the tasks of the story.
namespace Story {

// Call this before the first scene loads. Stores a game in which all tasks before `task` are done, and `task` can be
// paid. The opening scene of its episode counts as seen. An id that no task has, such as 999, stores a finished story.
// The choices of earlier make-overs are not stored, and an area that needs a download still needs it.
void StartAt(int task);

// Returns the ids of the tasks that can be pressed now, in the order of the story.
std::vector<int> OpenTasks();
// Opens the task list with its button on the main screen. Returns when the rows take touches, or when the list has
// closed itself.
void OpenList(Game& game);
// Call this while the task list is open. Claims the gift boxes that the progress bar has reached, until the list takes
// touches again or has closed.
void ClaimGifts(Game& game);
// Call this after the last task of an episode. Claims the episode's chest. If there is a next episode, also downloads
// it and goes on to its first task.
void ClaimChest(Game& game);
// Presses the task in the task list. Returns when the task is stored as done, or when its countdown has begun; its
// scene comes later. The player must have enough stars.
void Pay(Game& game, int task);
// Pays the first open task of the story, and returns its id. First adds the stars that are missing.
int PayNext(Game& game);
// Plays through the running scene and all that follow, until no scene has run for a while.
void WatchScenes(Game& game, const Cutscenes::Manner& manner = {});
// Pays the task and plays through all that follows: its countdown, its scenes, and after the last task of an episode
// the chest and the way to the next episode. The player must have enough stars. During a countdown the game waits in
// the background, but if `manner.skips` is set, the player pays coins to end it.
void PlayTask(Game& game, int task, const Cutscenes::Manner& manner = {});

}  // namespace Story
