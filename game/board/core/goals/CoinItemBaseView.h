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
