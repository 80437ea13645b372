#pragma once

#include "game/core/store/DBKeys.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "tools/driver/Game.h"
#include "tools/driver/Story.h"

// Shortcuts through the story, without its cutscenes.
namespace QuickStory {

// Goes to the main screen, where this task is offered. At level 8 the game no longer shows hints for beginners.
inline void HomeAt(Game& game, int task) {
  Story::StartAt(task);
  game.Prefs().Set(DBKeys::Level, 8);
  GameSteps::GoHome(game);
}

// Completes the task, as if the player had paid for it and watched its scene.
inline void Finish(Game& game, int task) {
  QuestTaskController::Instance->CompleteTask(game.Get<MyQuestManager>()->activeQuestCollection->FindTaskById(task));
}

}  // namespace QuickStory
