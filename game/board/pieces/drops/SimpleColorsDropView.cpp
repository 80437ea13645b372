#include "game/board/pieces/drops/SimpleColorsDropView.h"

#include "engine/draw/SpriteView.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/level/debug/Match3CandyDebugManager.h"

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
  const Match3CandyDebugManager* const debug = Match3CandyDebugManager::Instance;
  CandyRenderer->SetSprite((debug ? debug->GetSelectedDropViewSprites() : look.sprites).at(color));
  CandyShadowRendere->SetSprite(shadowSprites.at(color));
  CandyGlowRenderer->SetSprite((debug ? debug->GetSelectedDropViewGlows() : look.glows).at(color));
}
