#pragma once

#include "game/board/pieces/drops/DropCandyItemView.h"

class SpriteView;

// The view of a plain candy. Each list has one entry for each of the six colours.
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
