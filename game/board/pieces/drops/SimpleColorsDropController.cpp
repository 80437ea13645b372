/*
 * Lets a ladybug sit on a candy and sends it to the goal when the candy goes away.
 * CollectBugIfFoundOnCandy and OnUseEnded both end in SendBugFrom, which also switches the bug
 * off, so whichever comes second finds no bug and sends nothing. GetBugPos reserves the candy, and
 * TurnOffBug ends the reservation.
 */
#include "game/board/pieces/drops/SimpleColorsDropController.h"

#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/helpers/BoardChores.h"

REGISTER(SimpleColorsDropController);

namespace {

// False while a level is being cleared, and after its board has been hidden.
bool IsLevelInPlay() {
  const MyBoardManager* const board = MyBoardManager::Instance;
  return board && board->currentLevel && board->Match3Roots && board->Match3Roots->IsActiveInTree();
}

}  // namespace

void SimpleColorsDropController::Describe(Description<SimpleColorsDropController>& type) {
  type.Base<DropCandyItemController>()
      .Field("Bug", &SimpleColorsDropController::Bug)
      .Call("CollectBugIfFoundOnCandy", &SimpleColorsDropController::CollectBugIfFoundOnCandy);
}

Vec3 SimpleColorsDropController::GetBugPos() {
  // The mark is set before the bug is visible, so a candy can be reserved while IsLadyBugOn is
  // still false.
  IsBugChoosen = true;
  return Bug->Position();
}

void SimpleColorsDropController::TurnOnBug() { Bug->SetActive(true); }

void SimpleColorsDropController::TurnOffBug() {
  if (Bug) Bug->SetActive(false);
  IsBugChoosen = false;
}

bool SimpleColorsDropController::IsLadyBugOn() const { return Bug && Bug->IsActive(); }

void SimpleColorsDropController::CollectBugIfFoundOnCandy() { SendBugFrom(Object().Position()); }

void SimpleColorsDropController::OnDisabled() {
  // OnUseEnded sends the bug from this saved place, not from where the object is by then. Without
  // a bug the old value stays, but SendBugFrom then ignores it.
  if (IsLadyBugOn()) lastSeenAt = Object().Position();
}

void SimpleColorsDropController::OnUseEnded() {
  DropCandyItemController::OnUseEnded();
  SendBugFrom(lastSeenAt);
}

void SimpleColorsDropController::SendBugFrom(Vec3 place) {
  constexpr auto kGoal = Match3TargetItemEnum::JarRedBug;
  if (IsLadyBugOn() && IsLevelInPlay() && !BoardChores::IsGoalMet(kGoal)) BoardChores::SendToGoal(place, kGoal);
  // Runs even if nothing was sent, for example because the goal is already met, so that the bug
  // and the reservation do not carry over to the next use.
  TurnOffBug();
}
