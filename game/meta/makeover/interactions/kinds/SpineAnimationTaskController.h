#pragma once

#include <string>
#include <utility>
#include <vector>

#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"

class SkeletonView;
class SpineTextureChange;

// Base class for parts of a hands-on task in which the player makes the guest play an animation.
class SpineAnimationTaskController : public BaseInteractableTaskController {
 public:
  using SlotStates = std::vector<std::pair<std::string, int>>;

  static void Describe(Description<SpineAnimationTaskController>& type);

  void OnFinish() override;
  // Skips the animation: shows its last pose, raises all its events, completes this part, and then calls `action`.
  void CheckForEvents(Callback<> action);
  // For authors: returns the slots that the animation's events show or hide, in the order of the events. Stops at the
  // first slot that comes a second time.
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
