/*
 * Passes events of the obstacles' clips on to stored callbacks, and switches skeletons on and off
 * for a clip. Each override of ClearAnimationActions here first calls its base and then empties
 * its own callbacks, so one call clears the whole chain of classes.
 */
#include "game/board/pieces/obstacles/BoardCandyObstacleItemAnimCompo.h"

#include "engine/draw/SkeletonView.h"

REGISTER(BoardCandyObstacleItemAnimCompo);
REGISTER(GiveCoinAnimCompo);
REGISTER(BoxAnimationComponent);
REGISTER(SunFlowerAnimationComponent);
REGISTER(LeafAndTeddyAnimationCompo);

void BoardCandyObstacleItemAnimCompo::Describe(Description<BoardCandyObstacleItemAnimCompo>& type) {
  using Self = BoardCandyObstacleItemAnimCompo;
  type.Base<BaseAnimationComponent>()
      .Field("SpriteSkins", &Self::SpriteSkins)
      .Call("OnChangeSprite", &Self::OnChangeSprite)
      .Call("OnStartFall", &Self::OnStartFall)
      .Call("EnableSpriteSkins", &Self::EnableSpriteSkins)
      .Call("DisableSpriteSkins", &Self::DisableSpriteSkins);
}

void BoardCandyObstacleItemAnimCompo::ClearAnimationActions() {
  BaseAnimationComponent::ClearAnimationActions();
  changeSpriteEventAction = nullptr;
  startFallEvent = nullptr;
}

void BoardCandyObstacleItemAnimCompo::SwitchSpriteSkins(bool on) {
  for (const Ref<SkeletonView>& skin : SpriteSkins) {
    // An entry may be unset. It is skipped, and the others are still switched.
    if (skin) skin->SetEnabled(on);
  }
}

void GiveCoinAnimCompo::Describe(Description<GiveCoinAnimCompo>& type) {
  type.Base<BoardCandyObstacleItemAnimCompo>().Call("OnCoinTweenEvent", &GiveCoinAnimCompo::OnCoinTweenEvent);
}

// Empties the member before the callback runs. A second event therefore finds nothing to call, and
// a callback registered during the call is not wiped afterwards.
void GiveCoinAnimCompo::OnCoinTweenEvent() { Relay(std::exchange(coinTweenEvent, nullptr)); }

void GiveCoinAnimCompo::ClearAnimationActions() {
  BoardCandyObstacleItemAnimCompo::ClearAnimationActions();
  coinTweenEvent = nullptr;
}
