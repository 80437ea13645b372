/*
 * Adds a start event and two phase times to the base animation component.
 */
#include "game/board/shelf/CoinTweenInUIAnimCompo.h"

REGISTER(CoinTweenInUIAnimCompo);

void CoinTweenInUIAnimCompo::Describe(Description<CoinTweenInUIAnimCompo>& type) {
  type.Base<BaseAnimationComponent>()
      .Field("phaseTime1", &CoinTweenInUIAnimCompo::phaseTime1)
      .Field("phaseTime2", &CoinTweenInUIAnimCompo::phaseTime2)
      .Call("OnStartMove", &CoinTweenInUIAnimCompo::OnStartMove);
}

void CoinTweenInUIAnimCompo::ClearAnimationActions() {
  BaseAnimationComponent::ClearAnimationActions();
  // The base class doesn't know this callback; without this line, it would outlive the clearing.
  startMoveEvent = nullptr;
}
