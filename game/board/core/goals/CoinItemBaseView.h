#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"

class Animator;
class Text;

// The counter of the coins collected in a level.
class CoinItemBaseView final : public Component {
 public:
  static void Describe(Description<CoinItemBaseView>& type);

  void UpdateItemView();
  // Nothing while it is hidden.
  void AnimateIncrease();

  Ref<Text> targetText;
  // Where the coins fly.
  Ref<GameObject> targetTransform;
  Ref<Animator> animator;
  int amount = 0;
};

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
