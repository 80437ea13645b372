#pragma once

#include <string>

#include "game/board/blocks/lines/ShrinkingSizeChanger.h"

class Animator;

// The wood cutter's picture: a log that slides under a saw.
class DynamicBlockSizeChanger final : public ShrinkingSizeChanger {
 public:
  static void Describe(Description<DynamicBlockSizeChanger>& type);
  DynamicBlockSizeChanger()
      : ShrinkingSizeChanger(Match3BoardSoundEnums::CutterDecrease, Match3BoardSoundEnums::CutterDestroy) {}

  // The end of the log at the saw, and the trunk between both ends.
  Ref<GameObject> PensilePointPos;
  Ref<UprightPart> CenterSprite;
  Ref<Animator> BlockAnimator;
  std::string MachineStartAnimName;
  std::string MachineStopAnimName;

 private:
  void ShowSize(const BlocksPositionData& size) override;
  void ShowWorking(bool working) override;
};
