/*
 * Shows a power-up with the base view's pictures, and puts in a separate picture and shadow for a
 * vertical rocket.
 */
#include "game/board/powerups/MyPowerBoostDropView.h"

#include "engine/draw/SpriteView.h"

REGISTER(MyPowerBoostDropItemController);
REGISTER(MyPowerBoostDropView);

void MyPowerBoostDropView::Describe(Description<MyPowerBoostDropView>& type) {
  type.Base<DropCandyItemView>()
      .Field("picture", &MyPowerBoostDropView::picture)
      .Field("shadow", &MyPowerBoostDropView::shadow)
      .Field("verticalPicture", &MyPowerBoostDropView::verticalPicture)
      .Field("verticalShadow", &MyPowerBoostDropView::verticalShadow);
}

void MyPowerBoostDropView::RefreshView() {
  // The base refresh comes first, so that it can't overwrite the vertical sprites set below.
  DropCandyItemView::RefreshView();
  ResetSpriteRotations();
  if (dropType() != DropItemType::RocketVertical) return;
  picture->SetSprite(verticalPicture);
  shadow->SetSprite(verticalShadow);
}
