#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"

// Turns the events in the clip of a flying coin into callbacks.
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
