/*
 * Switches the sprite of ParentRootSprite between the white and the yellow cream, depending on the
 * obstacle type it is given.
 */
#include "game/board/pieces/obstacles/simple/CreamCandyTweenAnimationComponent.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/ObstacleItemType.h"

REGISTER(CreamCandyTweenAnimationComponent);

void CreamCandyTweenAnimationComponent::Describe(Description<CreamCandyTweenAnimationComponent>& type) {
  using Self = CreamCandyTweenAnimationComponent;
  type.Field("Root", &Self::Root)
      .Field("ParentRootSprite", &Self::ParentRootSprite)
      .Field("WhiteCream", &Self::WhiteCream)
      .Field("YellowCream", &Self::YellowCream);
}

void CreamCandyTweenAnimationComponent::SetSprite(ObstacleItemType type) {
  // Other types leave the last sprite in place, so a reused object keeps its old look until one of
  // these two is set.
  if (type == ObstacleItemType::WhiteCream1) ParentRootSprite->SetSprite(WhiteCream);
  if (type == ObstacleItemType::YellowCream1) ParentRootSprite->SetSprite(YellowCream);
}
