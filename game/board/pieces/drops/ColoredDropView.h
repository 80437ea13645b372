#pragma once

#include "game/board/pieces/drops/DropCandyItemView.h"

class Animator;
class SpriteView;

// A piece that comes in the six colours of the candies, and that cannot simply be turned on its side.
class ColoredDropView : public DropCandyItemView {
 public:
  static void Describe(Description<ColoredDropView>& type);

  void RefreshView() override;
  using DropCandyItemView::RotateSprites;
  void RotateSprites(float degree) override;

  Ref<Animator> animator;
  Ref<SpriteView> spriteRenderer;
  Ref<SpriteView> GlowspriteRenderer;
  DropCandyItemViewSet look;

 protected:
  // In place of a turn by exactly 90 or -90 degrees.
  virtual void OnQuarterTurn(bool /*isCounterClockwise*/) {}
};
