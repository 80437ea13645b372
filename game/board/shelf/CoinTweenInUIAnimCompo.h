#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"

// Relays the events of a flying coin's clip.
class CoinTweenInUIAnimCompo final : public BaseAnimationComponent {
 public:
  static void Describe(Description<CoinTweenInUIAnimCompo>& type);

  void RegisterStartMoveEvent(Callback<> action) { startMoveEvent = std::move(action); }
  void OnStartMove() { Relay(startMoveEvent); }
  void ClearAnimationActions() override;

  float phaseTime1 = 0.25f;
  float phaseTime2 = 0.75f;

 private:
  Callback<> startMoveEvent;
};
