/*
 * Gives a piece the sprite and glow of its colour, and chooses between turning its sprites and
 * calling OnQuarterTurn.
 */
#include "game/board/pieces/drops/ColoredDropView.h"

#include <cmath>

#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"

void ColoredDropView::Describe(Description<ColoredDropView>& type) {
  type.Base<DropCandyItemView>()
      .Field("animator", &ColoredDropView::animator)
      .Field("spriteRenderer", &ColoredDropView::spriteRenderer)
      .Field("GlowspriteRenderer", &ColoredDropView::GlowspriteRenderer)
      .Field("look", &ColoredDropView::look);
}

void ColoredDropView::RefreshView() {
  DropCandyItemView::RefreshView();
  // BlueColor gives index 0. A value below it wraps to a huge size_t, so the two bounds checks
  // skip it as well and the sprites stay as they are.
  const auto color = size_t(int(CandyDropItemTypeExtensions::ToColor(dropType())) - int(DropItemType::BlueColor));
  if (color < look.sprites.size()) spriteRenderer->SetSprite(look.sprites[color]);
  if (color < look.glows.size()) GlowspriteRenderer->SetSprite(look.glows[color]);
}

void ColoredDropView::RotateSprites(float degree) {
  constexpr float kQuarterTurn = 90;
  // DropCandyItemController::Turn passes the negated angle: a piece turned by 90 arrives as -90
  // and calls OnQuarterTurn(false).
  if (std::abs(degree) == kQuarterTurn) return OnQuarterTurn(degree > 0);
  DropCandyItemView::RotateSprites(degree);
}
