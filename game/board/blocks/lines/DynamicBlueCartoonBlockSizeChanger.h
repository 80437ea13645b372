#pragma once

#include <string>

#include "game/board/blocks/lines/ShrinkingSizeChanger.h"

class SkeletonView;

// The greedy creature's picture: a marshmallow rope that slides into its mouth.
class DynamicBlueCartoonBlockSizeChanger final : public ShrinkingSizeChanger {
 public:
  static void Describe(Description<DynamicBlueCartoonBlockSizeChanger>& type);
  DynamicBlueCartoonBlockSizeChanger()
      : ShrinkingSizeChanger(Match3BoardSoundEnums::PacmanDecrease, Match3BoardSoundEnums::PacmanDestroy) {}

  // Turns the creature into the block's direction. The skeleton looks to the right when it is not turned, and has a
  // skin for each direction, such as "Left".
  Ref<GameObject> BlueCartoonRotationRoot;
  Ref<SkeletonView> spineToPlayAnimation;
  std::string IdleCartoon;
  std::string CartoonBite;
  // Optional. This image is hidden when the creature begins to eat.
  Ref<GameObject> ImageToTurnOffOnCuttingStart;

 private:
  void OnTurned() override;
  void ShowWorking(bool working) override;
};
