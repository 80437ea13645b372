#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"

class Animator;
class Text;

// Shows how many coins the player has collected in the level.
class CoinItemBaseView final : public Component {
 public:
  static void Describe(Description<CoinItemBaseView>& type);

  void UpdateItemView();
  // Does nothing while the counter is hidden.
  void AnimateIncrease();

  Ref<Text> targetText;
  // The point that the coins fly to.
  Ref<GameObject> targetTransform;
  Ref<Animator> animator;
  int amount = 0;
};
