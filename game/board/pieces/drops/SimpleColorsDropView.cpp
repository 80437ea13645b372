/*
 * Chooses the candy, shadow and glow sprites for the colour of the current model. SetDropType in
 * the base class stores the model and then calls RefreshView, which turns the type into an index
 * that all three lists share. If a board debug role exists, it supplies the candy and glow sprites
 * instead of `look`.
 */
#include "game/board/pieces/drops/SimpleColorsDropView.h"

#include "engine/draw/SpriteView.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/level/BoardRoles.h"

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
  // Other types keep the sprites set earlier, since the index below has a meaning only for plain
  // colours.
  if (!CandyDropItemTypeExtensions::CheckColorAt(dropType())) return;
  // BlueColor gives 0 and the type after it 1, so the lists must follow the order of DropItemType.
  const int color = int(dropType()) - int(DropItemType::BlueColor);
  const I_BoardDebug* const debug = FindRole<I_BoardDebug>();
  CandyRenderer->SetSprite((debug ? debug->GetSelectedDropViewSprites() : look.sprites).at(color));
  CandyShadowRendere->SetSprite(shadowSprites.at(color));
  CandyGlowRenderer->SetSprite((debug ? debug->GetSelectedDropViewGlows() : look.glows).at(color));
}
