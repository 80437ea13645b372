#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Animator;

// The basket that brings the streak's power-ups into a level. Every index is a tier, from 1.
class BoosterRushPABasketManager final : public Component {
 public:
  static void Describe(Description<BoosterRushPABasketManager>& type);

  void OnBasket(int index);
  void PlayAnim(int index);
  float GetAnimationCompleteTime(int index) const;
  // It holds the pictures of the power-ups, in the order in which they are placed.
  GameObject& GetParent(int index) const { return *allBasketBoosterParent[index - 1]; }
  void DestroyThis();

 private:
  std::vector<Ref<GameObject>> allBasketBoosterParent;
  std::vector<Ref<GameObject>> allBasketParent;
  Ref<Animator> basketAnimator;
};
