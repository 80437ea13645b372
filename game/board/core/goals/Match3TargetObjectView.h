#pragma once

#include "engine/math/Box.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/board/core/goals/Match3TargetItemBaseModel.h"

class Image;
class Match3TargetObjectViewItemUI;
class Particles;
class Text;

// One goal on the panel: its picture, and the number still to collect or a tick.
class Match3TargetObjectView final : public Component {
 public:
  static void Describe(Description<Match3TargetObjectView>& type);

  void SetTargetView(GoalModelPtr goal);
  void UpdateBoardView();
  // Something has been counted.
  void AnimateDecrease();
  // In the world.
  Box PictureBox() const;

 private:
  Ref<Match3TargetObjectViewItemUI> targetObjectItemViewUI;
  Ref<Text> targetItemText;
  Ref<Image> completeImage;
  Ref<Particles> particle;
  GoalModelPtr targetItemBaseModel;
  Tween currentSequence;
  int64_t nextAllowedSoundFrame = 0;
  int minFrameDelayBetweenSound = 3;
};
