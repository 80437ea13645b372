#pragma once

enum class DropItemType;
enum class EventGoalTarget;
enum class Match3BoosterType;

// Turns pieces and boosters into progress of 1 on EventsStarterController::onGameEventTargetRaise.
namespace TeamQuest {

void IncreaseScore(DropItemType dropType);
void IncreaseScore(Match3BoosterType boosterType);
void IncreaseScore(EventGoalTarget goal);

}  // namespace TeamQuest
