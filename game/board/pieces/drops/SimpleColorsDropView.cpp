#include "game/board/pieces/drops/SimpleColorsDropView.h"

#include "engine/draw/SpriteView.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"

REGISTER(SimpleColorsDropView);

void SimpleColorsDropView::Describe(Description<SimpleColorsDropView>& type) {
  type.Base<DropCandyItemView>()
      .Field("CandyRenderer", &SimpleColorsDropView::CandyRenderer)
      .Field("CandyShadowRendere", &SimpleColorsDropView::CandyShadowRendere)
      .Field("CandyGlowRenderer", &SimpleColorsDropView::CandyGlowRenderer)
      .Field("look", &SimpleColorsDropView::look)
      .Field("shadowSprites", &SimpleColorsDropView::shadowSprites);
}

void SimpleColorsDropView::RefreshView() {
  DropCandyItemView::RefreshView();
  if (!CandyDropItemTypeExtensions::CheckColorAt(dropType())) return;
  const int color = int(dropType()) - int(DropItemType::BlueColor);
  CandyRenderer->SetSprite(look.sprites.at(color));
  CandyShadowRendere->SetSprite(shadowSprites.at(color));
  CandyGlowRenderer->SetSprite(look.glows.at(color));
}
