#pragma once

#include <optional>
#include <vector>

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"

// An egg: it cracks once, waits for the others, and its chick flies away.
class ChickenEggFlyObstacleController final : public BoardCandyObstacleItemController {
 public:
  static void Describe(Description<ChickenEggFlyObstacleController>& type);

  using BoardCandyObstacleItemController::Animate;
  // Cracks it. That leaves the board free and calls none of the callbacks.
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick();
  // The egg has hatched: this container has been taken off its square, and is destroyed when the chick has left.
  void SetHatchedContainer(int container) { hatchedContainer = container; }

  // Events of the chick's flight. The first lets the board refill.
  void TurnOffCollider();
  void Despawn();

  void OnMouseDown() override { AnimateClick(); }
  void OnUseEnded() override;

  std::vector<Ref<SpriteView>> AllFlyingRenderers;

 private:
  bool isCracked = false;
  std::optional<int> hatchedContainer;
};

// Every egg begins in its clips' start state: whole.
class ChickenEggFlyObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<ChickenEggFlyObstacleView>& type);
  ChickenEggFlyObstacleView();

  void SetObstacleItemType(ObstacleItemType type) override;
  void PlayBreakAudio() { PlayDestroy1Audio(); }
};
