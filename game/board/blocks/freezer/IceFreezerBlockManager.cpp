/*
 * Plans a delayed timer step for each freezer on the active board when the player makes a move,
 * and cancels the step if a hit comes in between. RegisterMove stores each planned tween with its
 * freezer in MoveTweens, oldest first. When the tween fires, TriggerTimeouts passes the step to
 * the freezer, which decides whether it bursts. AllIceFreezers is filled by Init and must run
 * after the block controllers exist, since it looks them up.
 */
#include "game/board/blocks/freezer/IceFreezerBlockManager.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/freezer/IceFreezerBlockController.h"
#include "game/board/blocks/freezer/IceFreezerBlockModel.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/shuffle/MyBoardRearrangeController.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(IceFreezerBlockManager);

namespace {

constexpr float kCancelDelay = 0.1f;
constexpr float kUntilShuffled = 0.25f;

}  // namespace

void IceFreezerBlockManager::Describe(Description<IceFreezerBlockManager>& type) {
  type.Field("TimeOut", &IceFreezerBlockManager::TimeOut);
}

void IceFreezerBlockManager::Init(CandyLevelModelData& levelModel) {
  for (const BlockModelPtr& block : levelModel.squareGroupBlockModel) {
    SquareGroupBlockController* const controller =
        SquareGroupBlockManager::Instance->GetSquareGroupBlockController(*block);
    // Blocks of other types give null here and are left out.
    if (auto* const freezer = dynamic_cast<IceFreezerBlockController*>(controller))
      AllIceFreezers.emplace_back(freezer);
  }
}

void IceFreezerBlockManager::Clear() {
  // Stops the pending steps before the lists they work with are emptied.
  Tween::KillAll(this);
  AllIceFreezers.clear();
  MoveTweens.clear();
}

std::string IceFreezerBlockManager::StatusLine() const {
  std::string timers;
  for (const IceFreezerBlockController* const freezer : GetBoardIceFreezers()) {
    const IceFreezerBlockModel& model = *freezer->_IceFreezerBlockModel;
    timers += Concat(" ", model.mainPosition, ":", model.FreezerTimer);
  }
  return timers.empty() ? "" : "freezers" + timers;
}

std::vector<IceFreezerBlockController*> IceFreezerBlockManager::GetBoardIceFreezers() const {
  std::vector<IceFreezerBlockController*> freezers;
  for (IceFreezerBlockController* const freezer : AllIceFreezers) {
    // The freezer is tested first, because its position is read through its model.
    if (freezer && MyBoardManager::Instance->ValidatePosition(freezer->_IceFreezerBlockModel->mainPosition))
      freezers.push_back(freezer);
  }
  return freezers;
}

void IceFreezerBlockManager::RegisterMove() {
  // Moves made in quick succession each plan their own step: with a TimeOut of 2, moves at 0 and 1
  // seconds act at 2 and 3 seconds. One freezer can therefore have several entries.
  for (const Freezer freezer : GetBoardIceFreezers()) MoveTweens.emplace_back(PushAfter(TimeOut, freezer), freezer);
}

Tween IceFreezerBlockManager::PushAfter(float seconds, const Freezer& freezer) {
  const auto push = [this, freezer] {
    // The freezer may have left the board during the delay, so the lease is tested when the tween
    // fires.
    if (!freezer) return;
    // Wait until the shuffle has ended. Otherwise a burst would freeze pieces that are about to be replaced.
    if (MyBoardRearrangeController::Instance->IsShuffling()) return void(PushAfter(kUntilShuffled, freezer));
    // During a shuffle the check repeats every 0.25 seconds. If the shuffle ends 0.6 seconds after
    // the step was due, the step comes 0.75 seconds late.
    TriggerTimeouts(*freezer);
  };
  return Tween::After(this, seconds, push).SetScaled();
}

void IceFreezerBlockManager::TriggerTimeouts(IceFreezerBlockController& iceFreezerBlockController) {
  // The step being carried out still has its entry in MoveTweens. It is dropped even if the level
  // has ended.
  RemoveTimeOuts(iceFreezerBlockController);
  // When the level has ended, nothing counts for the goals any more. What a burst clears now would be lost for them.
  if (PlayState()->HasEnded()) return;
  if (iceFreezerBlockController._IsObstacleWithTarget) return iceFreezerBlockController.DecreaseTimer();
  iceFreezerBlockController.IncreaseTimer();
}

void IceFreezerBlockManager::RemoveTimeOuts(IceFreezerBlockController& iceFreezerBlockController) {
  // The plain pointer is only compared, never followed, so it does not matter if the freezer is
  // gone by then. If no entry is found, nothing happens.
  const auto cancel = [this, freezer = &iceFreezerBlockController] {
    const auto entry = std::ranges::find_if(MoveTweens, [&](const auto& push) { return push.second.Get() == freezer; });
    if (entry == MoveTweens.end()) return;
    entry->first.Kill();
    MoveTweens.erase(entry);
  };
  Tween::After(this, kCancelDelay, cancel).SetScaled();
}

void IceFreezerBlockManager::RemoveFromCollectionOnBlast(const IceFreezerBlockController& iceFreezerBlockController) {
  // Later moves plan no steps for this freezer. Entries already in MoveTweens stay, but the
  // freezer ignores them.
  std::erase_if(AllIceFreezers, [&](const Freezer& freezer) { return freezer.Get() == &iceFreezerBlockController; });
}
