#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

// Beside a Button that spends or settles something: keeps from it what was meant for another thing. That is a press
// before the player can have seen the button, and a swipe, as over the board that lay there a moment ago.
class MeantPress final : public Component, public PointerTarget {
 public:
  void OnEnabled() override;
  void OnReleased(const Touch& touch) override;
  bool IsInteractable() const override;

 private:
  double shownAt = 0;
  double swipedAt = -1;
};
