/*
 * Takes a chest through its states by exchanging its model: closed becomes open with a coin, and
 * both open states become closed. A move starts a wait for an idle board, after which the chest
 * toggles. A hit clears canChangeState, which refuses further hits until the next move or until a
 * toggle brings a new model, whose flag starts as true.
 */
#include "game/board/pieces/obstacles/chest/BalanceChestObstacleController.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/helpers/BoardChores.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemAnimCompo.h"
#include "game/board/pieces/obstacles/ObstacleModels.h"

REGISTER(BalanceChestObstacleController);
REGISTER(BalanceChestObstacleView);

namespace {

constexpr ObstacleItemType kWithCoin = ObstacleItemType::ChestObstacle1;
constexpr ObstacleItemType kClosed = ObstacleItemType::ChestObstacle2;

}  // namespace

void BalanceChestObstacleController::Describe(Description<BalanceChestObstacleController>& type) {
  type.Base<BoardCandyObstacleItemController>();
}

void BalanceChestObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  const Ref<GiveCoinAnimCompo> relay = Object().Get<GiveCoinAnimCompo>();
  // Sends the coin event before nearEnd runs, so a coin that the clip has not released by then
  // still flies.
  const auto withCoinStillDue = [relay, nearEnd] {
    relay->OnCoinTweenEvent();
    nearEnd();
  };
  SetCanChangeState(false);
  PerMoveObstacleController::Animate({this, withCoinStillDue}, startFall, onComplete);
  // Only a chest with a coin gives one. For other types neither the coin callback nor the frame of
  // the hit is set.
  if (ItemType() != kWithCoin) return;
  relay->RegisterCoinTweenEvent({this, &BalanceChestObstacleController::FlyCoin});
  hitFrame = Clock::Frame();
}

void BalanceChestObstacleController::RegisterMove() {
  // Must be read before StopAll ends the wait. If two moves follow each other quickly on a closed
  // chest, the second opens it at once and starts the wait after which it closes.
  const bool isChangeOwed = _animationWait.IsRunning();
  StopAll();
  if (isChangeOwed) Toggle();
  // Comes after Toggle, which may have put a new model in place. The flag belongs to the model,
  // not to this object.
  SetCanChangeState(true);
  _animationWait = Run(AnimationWait());
}

void BalanceChestObstacleController::OpenBalanceChest() {
  PlayOwnState("Open");
  SwitchTo(kWithCoin);
}

void BalanceChestObstacleController::CloseBalanceChest(ObstacleItemType overrideType) {
  PrepareAnimation();
  // The clip is named after the type that was passed in, for example "ChestObstacle1Close". The
  // chest's own type becomes ChestObstacle2 in the next step.
  PlayState(Concat(EnumName(overrideType), "Close"));
  SwitchTo(kClosed);
}

Routine BalanceChestObstacleController::AnimationWait() {
  co_await BoardChores::PollUntilIdle();
  Toggle();
}

void BalanceChestObstacleController::Toggle() {
  if (ItemType() == kClosed) return OpenBalanceChest();
  // If the coin was hit in this same frame, the clip of the full chest is played, whatever type
  // the model has by now.
  CloseBalanceChest(hitFrame == Clock::Frame() ? kWithCoin : ItemType());
}

void BalanceChestObstacleController::SetCanChangeState(bool can) {
  if (auto* const chest = dynamic_cast<BalanceChestObstacleModel*>(obstacleItemModel.get()))
    chest->canChangeState = can;
}

void BalanceChestObstacleController::FlyCoin() {
  Match3MyTargetItemManager::Instance->CreateCoinItemTween(Object().Position(), CoinGiverTypeEnum::Chest);
}

void BalanceChestObstacleView::Describe(Description<BalanceChestObstacleView>& type) {
  type.Base<AnimatedObstacleView>()
      .Call("PlayOpenChestAudio", &BalanceChestObstacleView::PlayOpenChestAudio)
      .Call("PlayCloseChestAudio", &BalanceChestObstacleView::PlayCloseChestAudio);
}
