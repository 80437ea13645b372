#pragma once

#include <string>
#include <utility>
#include <vector>

#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"

class SkeletonView;
class SpineTextureChange;

// What all kinds share that answer the finger with an animation of the character.
class SpineAnimationTaskController : public BaseInteractableTaskController {
 public:
  using SlotStates = std::vector<std::pair<std::string, int>>;

  static void Describe(Description<SpineAnimationTaskController>& type);

  void OnFinish() override;
  // The skip step: the last pose at once, all events, completion, then `action`.
  void CheckForEvents(Callback<> action);
  // For authoring: the slots that the animation's events switch, in their order, up to the first that comes twice.
  SlotStates GetAllTriggerSlotsForEditor();

 protected:
  virtual const std::string& AnimationName() const = 0;
  virtual void OnSkipped() {}
  virtual bool PosesForEditor() const { return true; }

  Ref<SkeletonView> skeletonAnimation;

 private:
  void TakeLastPose();

  std::vector<std::string> ForceHideIfSkip;
  std::vector<std::string> ForceShowIfSkip;
  Ref<SpineTextureChange> spineTextureChange;
};
