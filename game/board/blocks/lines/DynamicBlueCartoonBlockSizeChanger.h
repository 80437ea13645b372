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

  // The creature looks to the right below this node, and has a skin named after each direction.
  Ref<GameObject> BlueCartoonRotationRoot;
  Ref<SkeletonView> spineToPlayAnimation;
  std::string IdleCartoon;
  std::string CartoonBite;
  // May be none.
  Ref<GameObject> ImageToTurnOffOnCuttingStart;

 private:
  void OnTurned() override;
  void ShowWorking(bool working) override;
};
