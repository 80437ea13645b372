#pragma once

#include <optional>
#include <vector>

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

// An egg. A hit cracks it. When all other eggs are cracked too, its chick flies away.
class ChickenEggFlyObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<ChickenEggFlyObstacleController>& type);

  using BoardCandyObstacleItemController::Animate;
  // Cracks the egg. Does not keep the board busy, and calls none of the callbacks.
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick();
  // Called when the egg hatches. The container with this id has already been removed from its square, and is destroyed
  // when the chick has flown off.
  void SetHatchedContainer(int container) { hatchedContainer = container; }

  // Called by the clip of the chick's flight: the first near the beginning, so that the board is refilled, the second
  // at the end.
  void TurnOffCollider();
  void Despawn();

  void OnMouseDown() override { AnimateClick(); }
  void OnUseEnded() override;

  std::vector<Ref<SpriteView>> AllFlyingRenderers;

 private:
  bool isCracked = false;
  std::optional<int> hatchedContainer;
};

// The view of an egg. At first every egg is whole, because its animator begins in this state.
class ChickenEggFlyObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<ChickenEggFlyObstacleView>& type);
  ChickenEggFlyObstacleView();

  void SetObstacleItemType(ObstacleItemType type) override;
  void PlayBreakAudio() { PlayDestroy1Audio(); }
};
