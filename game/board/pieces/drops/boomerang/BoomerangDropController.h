#pragma once

#include "game/board/pieces/drops/ColoredDropView.h"
#include "game/board/pieces/drops/DropCandyItemController.h"

// Matches like a candy of its colour, and then flies at a target as a propeller does.
class BoomerangDropController final : public DropCandyItemController {
 public:
  static void Describe(Description<BoomerangDropController>& type);

  // The template calls it when the piece is destroyed. It acts once in a use.
  void ConsumeBoomerang();
  void OnUseEnded() override;

  // The flight starts fast.
  bool isHitByBoomerang = false;

 private:
  bool isThrown = false;
};

class BoomerangDropView final : public ColoredDropView {
 public:
  static void Describe(Description<BoomerangDropView>& type) { type.Base<ColoredDropView>(); }

  void ResetAnimationOffset();
};
