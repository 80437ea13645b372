#pragma once

#include "engine/input/HitArea.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/kinds/SpineTrackTaskController.h"

// The multi-object kind: like the trigger kind, but any tool with its tag fires it, and is then put back.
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
  // The tool stays away after the animation.
  bool canOffObjectMoveDuringMove = false;
  bool IsThereMultipleObject = false;
  std::string objectsTag;
  Ref<GameObject> TriggerObject;
  Ref<GameObject> MoveObject;
  Calls<> OnAnimationStart;
  Calls<> OnAnimationCompleted;
  Vec3 initialTriggerObjectPosition;
  // What has fired it; none while it waits.
  Ref<HitArea> triggerCollision;
};
