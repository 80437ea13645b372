#pragma once

#include <vector>

#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"

class MilkBottleAnimationComponent final : public BlockAnimationComponent {};
class MilkBottleBlockView final : public LayeredBlockView {};

// A crate of milk bottles. Each hit sends one bottle to the goal, beginning with the last of the list. The empty crate
// flies off.
class MilkBottleBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<MilkBottleBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;

  std::vector<Ref<GameObject>> MilkBottles;
};
