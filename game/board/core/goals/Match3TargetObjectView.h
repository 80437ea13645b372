#pragma once

#include "engine/math/Box.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/board/core/goals/Match3TargetItemBaseModel.h"

class Image;
class Match3TargetObjectViewItemUI;
class Particles;
class Text;

// The icon of one goal on the panel: its picture with the number that is still to collect, or with a tick.
class Match3TargetObjectView final : public Component {
 public:
  static void Describe(Description<Match3TargetObjectView>& type);

  void SetTargetView(GoalModelPtr goal);
  void UpdateBoardView();
  // Call this when something has been counted for the goal. Plays sparks and a sound, and makes the picture bounce.
  void AnimateDecrease();
  // The picture's rectangle in world coordinates.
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
