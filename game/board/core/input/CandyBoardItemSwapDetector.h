#pragma once

#include <optional>

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

// Turns touches on the board into calls of Match3UserControls. A press selects a square, a tap fires a power-up, and a
// drag along a row or column swaps two pieces.
class CandyBoardItemSwapDetector final : public Component, public PointerTarget {
 public:
  static inline bool IsMouseReleased = true;

  void OnPressed(const Touch& touch) override;
  void OnHeld(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnClicked(const Touch& touch) override;

 private:
  // Swaps if the finger has moved far enough along a row or column. Does so only once in a press.
  void Swipe(const Touch& touch);
  bool HasGoneFar(const Touch& touch) const;

  // The finger that pressed last. Other fingers are ignored.
  int finger = 0;
  Vec2 initialDragPosition;
  std::optional<double> clickTime;
  float dragTime = 0;
  // Whether this press has already made a swap.
  bool dragTerminated = false;
};
