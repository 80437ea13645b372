/*
 * Brings a skipped animation to its result without playing it, and lists for authors which slots
 * its events change. CheckForEvents applies the last pose and forwards the events, then switches
 * the part off and completes it. OnFinish adds the forced slot states, but only during a skip.
 * Derived classes supply the animation's name and can add their own work in OnSkipped.
 */
#include "game/meta/makeover/interactions/kinds/SpineAnimationTaskController.h"

#include "engine/draw/SkeletonView.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/interactions/kinds/AnimationEvents.h"

void SpineAnimationTaskController::Describe(Description<SpineAnimationTaskController>& type) {
  type.Base<BaseInteractableTaskController>()
      .Field("skeletonAnimation", &SpineAnimationTaskController::skeletonAnimation)
      .Field("ForceHideIfSkip", &SpineAnimationTaskController::ForceHideIfSkip)
      .Field("ForceShowIfSkip", &SpineAnimationTaskController::ForceShowIfSkip)
      .Field("spineTextureChange", &SpineAnimationTaskController::spineTextureChange);
}

void SpineAnimationTaskController::OnFinish() {
  if (!IsSkipRunning() || !spineTextureChange) return;
  // A slot that is in both lists ends up visible, because the loop that shows slots runs last.
  for (const std::string& slot : ForceHideIfSkip) spineTextureChange->ToggleAttachment(slot, 0);
  for (const std::string& slot : ForceShowIfSkip) spineTextureChange->ToggleAttachment(slot, 1);
}

void SpineAnimationTaskController::TakeLastPose() {
  skeletonAnimation->Apply(AnimationName(), 0, skeletonAnimation->Length(AnimationName()), StartPose::Current);
}

void SpineAnimationTaskController::CheckForEvents(Callback<> action) {
  TakeLastPose();
  AnimationEvents::ForwardAll(*skeletonAnimation, AnimationName());
  OnSkipped();
  SwitchOff();
  CompleteOnce();
  // This comes last, so that the part has already been completed when the caller goes on.
  action();
}

SpineAnimationTaskController::SlotStates SpineAnimationTaskController::GetAllTriggerSlotsForEditor() {
  SlotStates states;
  if (!skeletonAnimation || !skeletonAnimation->GetSkeleton()) return states;
  DebugClass::DebugErrorMessage("Inside-----------------");
  // Asking for the list also changes the pose of the skeleton, unless the derived class turns this
  // off.
  if (PosesForEditor()) TakeLastPose();
  for (const SkeletonEvent& event : skeletonAnimation->EventsOf(AnimationName())) {
    if (!AnimationEvents::IsForwarded(event)) continue;
    for (const std::string& slot : Strings::Split(event.text, ',')) {
      if (Strings::Trim(slot).empty()) continue;
      // The search covers the slots of all events so far, and a repeat ends the whole listing:
      // "hat,bow,hat,shoe" gives only hat and bow.
      if (std::ranges::find(states, slot, &SlotStates::value_type::first) != states.end()) {
        if (!PosesForEditor())
          DebugClass::DebugErrorMessage("SpineAnimationPlayOnTapObject : ", slot, " is named twice");
        return states;
      }
      // The event's number goes to each slot in its text, and -1 is listed as 1. For "hat,,bow"
      // with -1, the result is hat 1 and bow 1, as the empty piece is passed over.
      states.emplace_back(slot, event.intValue == -1 ? 1 : event.intValue);
    }
  }
  return states;
}
