#pragma once

#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/drops/DropCandyItemView.h"

class SpriteView;

class MyPowerBoostDropItemController final : public DropCandyItemController {};

// The picture of a power-up that lies on the board. A vertical rocket has its own pictures, because light and shadow
// must not turn with it.
class MyPowerBoostDropView final : public DropCandyItemView {
 public:
  static void Describe(Description<MyPowerBoostDropView>& type);
  void RefreshView() override;

  Ref<SpriteView> picture;
  Ref<SpriteView> shadow;
  SpritePtr verticalPicture;
  SpritePtr verticalShadow;
};
