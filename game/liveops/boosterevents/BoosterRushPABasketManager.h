#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Animator;

// The basket that brings the power-ups of the booster rush into a level. `index` is always the tier, from 1 to 3.
class BoosterRushPABasketManager final : public Component {
 public:
  static void Describe(Description<BoosterRushPABasketManager>& type);

  void OnBasket(int index);
  void PlayAnim(int index);
  float GetAnimationCompleteTime(int index) const;
  // Returns the object with the pictures of the tier's power-ups, in the order in which they are placed on the board.
  GameObject& GetParent(int index) const { return *allBasketBoosterParent[index - 1]; }
  void DestroyThis();

 private:
  std::vector<Ref<GameObject>> allBasketBoosterParent;
  std::vector<Ref<GameObject>> allBasketParent;
  Ref<Animator> basketAnimator;
};
