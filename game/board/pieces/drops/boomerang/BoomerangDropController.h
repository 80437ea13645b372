#pragma once

#include "game/board/pieces/drops/ColoredDropView.h"
#include "game/board/pieces/drops/DropCandyItemController.h"

// A boomerang. It matches like a candy of its colour, and then flies to a target like a propeller.
class BoomerangDropController final : public DropCandyItemController {
 public:
  static void Describe(Description<BoomerangDropController>& type);

  // Called by the template when the piece is destroyed. Throws the boomerang, but only once before the object goes back
  // to the pool.
  void ConsumeBoomerang();
  void OnUseEnded() override;

  // If true, the flight starts fast.
  bool isHitByBoomerang = false;

 private:
  bool isThrown = false;
};

class BoomerangDropView final : public ColoredDropView {
 public:
  static void Describe(Description<BoomerangDropView>& type) { type.Base<ColoredDropView>(); }

  void ResetAnimationOffset();
};
