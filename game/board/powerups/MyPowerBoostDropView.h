#pragma once

#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/drops/DropCandyItemView.h"

class SpriteView;

class MyPowerBoostDropItemController final : public DropCandyItemController {};

// A power-up at rest. The upright rocket has pictures of its own, since light and shadow must not turn with it.
class MyPowerBoostDropView final : public DropCandyItemView {
 public:
  static void Describe(Description<MyPowerBoostDropView>& type);
  void RefreshView() override;

  Ref<SpriteView> picture;
  Ref<SpriteView> shadow;
  SpritePtr verticalPicture;
  SpritePtr verticalShadow;
};
