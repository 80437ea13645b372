#pragma once

enum class DropItemType;
enum class EventGoalTarget;
enum class Match3BoosterType;

// Counts pieces and boosters for the team quest. If the quest has a goal for them, raises
// EventsStarterController::onGameEventTargetRaise with a progress of 1.
namespace TeamQuest {

void IncreaseScore(DropItemType dropType);
void IncreaseScore(Match3BoosterType boosterType);
void IncreaseScore(EventGoalTarget goal);

}  // namespace TeamQuest
