#pragma once

#include "game/board/pieces/drops/DropCandyItemView.h"

class Animator;
class SpriteView;

// The view of a piece that comes in the six candy colours. When the piece is turned, its sprites are usually turned
// back. But for exactly 90 degrees OnQuarterTurn is called instead.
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
  // Called instead of turning the sprites by exactly 90 or -90 degrees.
  virtual void OnQuarterTurn(bool /*isCounterClockwise*/) {}
};
