#pragma once

#include "game/core/store/DBKeys.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "tools/driver/Game.h"
#include "tools/driver/Story.h"

// For what lies between the story's scenes.
namespace QuickStory {

// In the main scene with this task offered, and past the hints of the first levels.
inline void HomeAt(Game& game, int task) {
  Story::StartAt(task);
  game.Prefs().Set(DBKeys::Level, 8);
  GameSteps::GoHome(game);
}

// As if it had been paid and its scene watched.
inline void Finish(Game& game, int task) {
  QuestTaskController::Instance->CompleteTask(game.Get<MyQuestManager>()->activeQuestCollection->FindTaskById(task));
}

}  // namespace QuickStory
