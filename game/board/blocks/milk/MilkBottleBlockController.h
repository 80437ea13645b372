#pragma once

#include <vector>

#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"

class MilkBottleAnimationComponent final : public BlockAnimationComponent {};
class MilkBottleBlockView final : public LayeredBlockView {};

// A crate that sends one bottle to the goal for each hit, the last of the list first, and flies off when it is empty.
class MilkBottleBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<MilkBottleBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;

  std::vector<Ref<GameObject>> MilkBottles;
};
