/*
 * Keeps the goal in step with the flower that a hit sends to it. Animate commits one flower and
 * stores the commit's id. OnSunFlowerRelease, called by the clip or at the latest when the
 * animation completes, cancels that commit and sends the flower itself. While the id is kNoCommit,
 * no flower is owed.
 */
#include "game/board/pieces/obstacles/simple/SunFlowerObstacleController.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/pieces/helpers/BoardChores.h"

REGISTER(SunFlowerObstacleController);

void SunFlowerObstacleController::Describe(Description<SunFlowerObstacleController>& type) {
  type.Base<BoardCandyObstacleItemController>()
      .Field("SunFlowerSprite", &SunFlowerObstacleController::SunFlowerSprite)
      .Call("OnSunFlowerRelease", &SunFlowerObstacleController::OnSunFlowerRelease);
}

void SunFlowerObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  PrepareAnimation();
  // An earlier hit may still have an open commit. The next line overwrites the only id by which it
  // could be cancelled.
  ResetTemporaryCommit();
  lastCommitGuid = Match3MyTargetItemManager::Instance->CommitPairTarget(Match3TargetItemEnum::SunFlower, 1);
  // If the hit was cut short, its flower has not left yet. Send it now, or the goal would wait for it forever.
  const auto finish = [this, onComplete] {
    if (lastCommitGuid != kNoCommit) OnSunFlowerRelease();
    onComplete();
  };
  BoardCandyObstacleItemController::Animate(nearEnd, startFall, RaiseUntil({this, finish}));
}

void SunFlowerObstacleController::OnSunFlowerRelease() {
  ResetTemporaryCommit();
  BoardChores::SendToGoal(SunFlowerSprite->Object().Position(), Match3TargetItemEnum::SunFlower);
}

void SunFlowerObstacleController::ResetTemporaryCommit() {
  // The id is cleared before CancelCommit runs, so a second call does nothing.
  if (lastCommitGuid != kNoCommit)
    Match3MyTargetItemManager::Instance->CancelCommit(std::exchange(lastCommitGuid, kNoCommit));
}

void SunFlowerObstacleController::OnUseEnded() {
  BoardCandyObstacleItemController::OnUseEnded();
  lastCommitGuid = kNoCommit;
}
