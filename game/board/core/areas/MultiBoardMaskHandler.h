#pragma once

#include "engine/math/Box.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Cover;

// Covers a level that is played in parts, except for a window around the active area.
class MultiBoardMaskHandler final : public Component {
 public:
  static void Describe(Description<MultiBoardMaskHandler>& type);

  // Moves the window to the active area. If the level has no areas, hides the mask. With `generatorCheck`, window edges
  // at the border of the whole board move out to the edge of the screen. This also shows the generators above the
  // board.
  void InitMasks(bool animate, bool generatorCheck);
  void EnableMask();
  void DisableMask();

  // The window's edges as shares of the screen, measured from its left and its bottom edge. Example: a `top` of 0.9
  // lies a tenth below the top of the screen.
  Margins BoardAreaGetMaskSize;

 private:
  Box WindowOfActiveArea(bool opensBorders) const;
  void ShowWindow(const Box& shares);

  Ref<Cover> maskImage;
  float tweenTime = 0.1f;
  // The window that the last change led to, as shares of the screen. The next change starts from it.
  Box window;
  Tween change;
};
