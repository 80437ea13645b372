#pragma once

#include <optional>

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

// Reads the finger on the board: a press selects, a tap fires, a drag along a row or a column swaps.
class CandyBoardItemSwapDetector final : public Component, public PointerTarget {
 public:
  static inline bool IsMouseReleased = true;

  void OnPressed(const Touch& touch) override;
  void OnHeld(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnClicked(const Touch& touch) override;

 private:
  // Swaps once in a press, and only along a row or a column.
  void Swipe(const Touch& touch);
  bool HasGoneFar(const Touch& touch) const;

  // The newest one; the others are not heard.
  int finger = 0;
  Vec2 initialDragPosition;
  std::optional<double> clickTime;
  float dragTime = 0;
  // This press has swapped.
  bool dragTerminated = false;
};
