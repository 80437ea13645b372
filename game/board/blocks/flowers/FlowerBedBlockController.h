#pragma once

#include <string>
#include <vector>

#include "game/board/blocks/jam/JamCupsBlockController.h"

class FlowerBedAnimationComponent final : public JamCupsAnimationComponent {};
class FlowerBedBlockView final : public LayeredBlockView {};

// A bed of flowers. Each hit pulls out the next flower and sends it to the goal. After the last one the bed jumps off
// the board.
class FlowerBedBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<FlowerBedBlockController>& type);

  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;
  void PlayParticle(DropItemType type, Vec3 localPosition);
  void OnUseEnded() override;

  std::vector<Ref<GameObject>> flowerObjects;
  Ref<Particles> mainParticle;
  std::string decreaseAnimationName = "DecreseFlower{0}";

 private:
  bool removeAnimationPlaying = false;
  int blastedAmount = 0;
};
