#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class SkeletonView;

// A hand that taps again and again on the first visible target in `hintPos`. After the player has skipped a task, it
// never appears again.
class HandHintTapAnimationHandler final : public Component {
 public:
  static void Describe(Description<HandHintTapAnimationHandler>& type);

  void PlayAnimation();
  void StopAnimation();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void ShowTap();
  void EndTap();

  std::string TriggerAnimationName;
  Ref<SkeletonView> HandObject;
  std::vector<Ref<GameObject>> hintPos;
  Vec3 offset;
  bool isHintPlaying = false;
  bool isSkipRunning = false;
  Tween HandMoveSequance;
};
