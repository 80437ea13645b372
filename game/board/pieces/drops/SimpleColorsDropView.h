#pragma once

#include "game/board/pieces/drops/DropCandyItemView.h"

class SpriteView;

// A plain candy. The lists hold the colours 1 to 6.
class SimpleColorsDropView final : public DropCandyItemView {
 public:
  static void Describe(Description<SimpleColorsDropView>& type);
  void RefreshView() override;

  Ref<SpriteView> CandyRenderer;
  Ref<SpriteView> CandyShadowRendere;
  Ref<SpriteView> CandyGlowRenderer;
  DropCandyItemViewSet look;
  std::vector<SpritePtr> shadowSprites;
};
