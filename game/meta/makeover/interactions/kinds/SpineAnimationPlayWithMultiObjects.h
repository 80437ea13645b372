#pragma once

#include "engine/input/HitArea.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/kinds/SpineTrackTaskController.h"

// A part of a hands-on task: the guest plays an animation when one of several objects with the same tag touches this
// one. For example, either slice of cucumber can be laid on an eye.
class SpineAnimationPlayWithMultiObjects final : public SpineTrackTaskController, public OverlapListener {
 public:
  static inline int CurrentRunningTrackIndex = 0;

  static void Describe(Description<SpineAnimationPlayWithMultiObjects>& type);

  void Init() override;
  void OnFinish() override;
  void PlayAfterComplete() override;
  void OnOverlap(HitArea& other, bool began) override;

  bool IsFiredBy(const HitArea& area) const;

 private:
  bool IsTagged(const HitArea& area) const { return IsThereMultipleObject && area.Tag() == objectsTag; }
  bool WaitsForTrack() const { return !isMultipleAnimationAllowed && IsAnimationRunning(0); }
  void AfterRunningAnimation(Callback<> next);
  void StartSpineAnimation(bool withEvents);
  void SpineAnimationPlay_Complete(bool withEvents);

  bool IsMoveAndTriggerDifferent = false;
  // If true, the object that has touched this one stays hidden after the animation. Otherwise it goes back to its
  // place.
  bool canOffObjectMoveDuringMove = false;
  bool IsThereMultipleObject = false;
  std::string objectsTag;
  Ref<GameObject> TriggerObject;
  Ref<GameObject> MoveObject;
  Calls<> OnAnimationStart;
  Calls<> OnAnimationCompleted;
  Vec3 initialTriggerObjectPosition;
  // The object that has started the animation, or null before that.
  Ref<HitArea> triggerCollision;
};
