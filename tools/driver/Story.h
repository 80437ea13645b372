#pragma once

#include <vector>

#include "tools/driver/Cutscenes.h"

class Game;

// The driver's way through the story's tasks.
namespace Story {

// Before the first scene: stores a game in which all tasks before this one have been played, and it is offered, with
// its episode's opening seen. An id that no task has stores a finished story. The make-over's choices are not stored,
// and areas that need a download still need it.
void StartAt(int task);

// The ids of the tasks that can be pressed now, lowest first.
std::vector<int> OpenTasks();
// By the HUD's button; returns when the rows take touches, or the list has closed itself.
void OpenList(Game& game);
// With the list open: claims the gift boxes that its bar reaches, until the list is free again or has gone.
void ClaimGifts(Game& game);
// After an episode's last task: claims its chest and, if there is a next episode, goes by its card to its first task.
// The card's download is part of that.
void ClaimChest(Game& game);
// Presses the task in the real list, and returns when it is saved as done or its countdown has started; its scene is
// still to come. The stars must be there.
void Pay(Game& game, int task);
// The open task with the lowest id, which it returns. Stars that the player lacks are given to him.
int PayNext(Game& game);
// Goes through every scene that runs or is about to, until the story has been still for a while.
void WatchScenes(Game& game, const Cutscenes::Manner& manner = {});
// Pays the task and goes through all that follows: its countdown, which he sleeps through or, if he skips, buys off;
// its scenes; and an episode's chest with the way to the next one. Stars and coins must be there.
void PlayTask(Game& game, int task, const Cutscenes::Manner& manner = {});

}  // namespace Story
