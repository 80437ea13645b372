/*
 * Answers questions about the board's animations and goals, and hands requests to its shared
 * managers. Without a manager, the questions are answered with false and SendToGoal does nothing.
 * RunGravity, however, needs its controller to exist.
 */
#include "game/board/pieces/helpers/BoardChores.h"

#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"

bool BoardChores::IsBusy() {
  return BoardAnimationTrackMaster::Instance && BoardAnimationTrackMaster::Instance->IsAnyPlaying();
}

Routine BoardChores::WaitUntilIdle() {
  co_await While([] { return IsBusy(); });
}

// Checks before it waits, so an idle board causes no delay. Otherwise it can notice the end about
// 0.1 seconds late.
Routine BoardChores::PollUntilIdle() {
  constexpr double kZeroPointOneSec = 0.1;
  while (IsBusy()) co_await Seconds(kZeroPointOneSec);
}

bool BoardChores::HasGoal(Match3TargetItemEnum goal) {
  return Match3MyTargetItemManager::Instance && Match3MyTargetItemManager::Instance->IsTarget(goal);
}

bool BoardChores::IsGoalMet(Match3TargetItemEnum goal) {
  if (!Match3MyTargetItemManager::Instance) return false;
  const auto model = Match3MyTargetItemManager::Instance->GetTargetItemBaseModel(goal);
  // More than enough also counts: with an amount of 10, a count of 12 meets the goal and 9 does
  // not.
  return model && model->current >= model->amount;
}

void BoardChores::SendToGoal(Vec3 from, Match3TargetItemEnum goal) {
  if (Match3MyTargetItemManager* const goals = Match3MyTargetItemManager::Instance)
    goals->CreateTween(from, goal, 0, DropItemType::None);
}

void BoardChores::RunGravity(std::initializer_list<SquarePos> squares) {
  for (const SquarePos square : squares) Match3BoardGravityController::Instance->FindSquareGravity(square);
}
