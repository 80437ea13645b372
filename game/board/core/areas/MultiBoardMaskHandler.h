#pragma once

#include "engine/math/Box.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Cover;

// Hides all of a level in parts but a window round its active area.
class MultiBoardMaskHandler final : public Component {
 public:
  static void Describe(Description<MultiBoardMaskHandler>& type);

  // Sets the window to the active area; a plain board has no mask. With `generatorCheck` the edges that lie on the
  // border of the whole board open to the edge of the screen.
  void InitMasks(bool animate, bool generatorCheck);
  void EnableMask();
  void DisableMask();

  // Where the window's edges stand, in shares of the screen from its left and its bottom.
  Margins BoardAreaGetMaskSize;

 private:
  Box WindowOfActiveArea(bool opensBorders) const;
  void ShowWindow(const Box& shares);

  Ref<Cover> maskImage;
  float tweenTime = 0.1f;
  // Where the last change was bound for; the next one starts there.
  Box window;
  Tween change;
};
