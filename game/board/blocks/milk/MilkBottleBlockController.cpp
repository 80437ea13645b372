/*
 * Shows a crate that loses one bottle with each decrease, using Durability() both for how many
 * bottles are shown and for which one leaves next.
 */
#include "game/board/blocks/milk/MilkBottleBlockController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

REGISTER(MilkBottleAnimationComponent);
REGISTER(MilkBottleBlockView);
REGISTER(MilkBottleBlockController);

namespace {

constexpr float kReleaseSeconds = 0.2f;

}  // namespace

void MilkBottleBlockController::Describe(Description<MilkBottleBlockController>& type) {
  type.Base<SquareGroupBlockController>().Field("MilkBottles", &MilkBottleBlockController::MilkBottles);
}

void MilkBottleBlockController::SetModel(BlockModelPtr model) {
  SquareGroupBlockController::SetModel(std::move(model));
  ShowFirst(MilkBottles, Durability());
}

void MilkBottleBlockController::AnimateDecrease(DropItemType /*sourceType*/) {
  animator->Play("Decrease");
  // If Durability() is 3 here, the fourth bottle leaves. `at` throws if the list is too short. The
  // lambda keeps the bottle itself, since another hit within the 0.2 s may change Durability().
  const Ref<GameObject> bottle = MilkBottles.at(Durability());
  Hop(*bottle, kReleaseSeconds);
  KeepBusyFor(Concat("MilkBottleDecrease ", Durability()), kReleaseSeconds,
              [bottle] { SendToGoal(*bottle, Match3TargetItemEnum::MilkBottle); });
}

void MilkBottleBlockController::AnimateDestroy(Callback<> startFall, Callback<> onComplete) {
  BeginRemoval(std::move(startFall), std::move(onComplete));
  PlayRemoval("Destroy");
}

void MilkBottleBlockController::AnimateClick() {
  // A click borrows the clip of a hit but releases no bottle. It must not replace the removal
  // clip.
  if (!destroyCalled) animator->Play("Decrease");
}
