#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

// Beside a Button that costs coins or prizes: keeps from it what was meant for something else. That is a press before
// the player can have read it, by a finger that is still busy with what was there before, and a swipe, as over a board.
// A window that comes by itself needs more `seconds` than one that the player has opened.
class ReadFirst final : public Component, public PointerTarget {
 public:
  static void Describe(Description<ReadFirst>& type);

  void OnEnabled() override;
  void OnReleased(const Touch& touch) override;
  bool IsInteractable() const override;

 private:
  // As long as a popup moves while it opens.
  float seconds = 0.7f;
  double shownAt = 0;
  double swipedAt = -1;
};
