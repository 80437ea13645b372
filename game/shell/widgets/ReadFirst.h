#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

// Sits beside a Button that costs coins or prizes, and prevents presses by mistake. The button ignores presses in the
// first `seconds` after it has appeared, because the player can't have read it yet. It also ignores swipes, which were
// meant for the board. Use more `seconds` for a window that opens by itself than for one that the player has opened.
class ReadFirst final : public Component, public PointerTarget {
 public:
  static void Describe(Description<ReadFirst>& type);

  void OnEnabled() override;
  void OnReleased(const Touch& touch) override;
  bool IsInteractable() const override;

 private:
  // The default is as long as the opening animation of a popup.
  float seconds = 0.7f;
  double shownAt = 0;
  double swipedAt = -1;
};
