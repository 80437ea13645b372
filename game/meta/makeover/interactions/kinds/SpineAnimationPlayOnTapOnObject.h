#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/kinds/SpineTrackTaskController.h"

class HitArea;

// The tap kind: a tap on its object plays an animation of the character, and the kind is complete.
class SpineAnimationPlayOnTapOnObject final : public SpineTrackTaskController, public PointerTarget {
 public:
  static inline int CurrentRunningTrackIndex = 0;

  static void Describe(Description<SpineAnimationPlayOnTapOnObject>& type);

  void Init() override;
  void PlayAfterComplete() override;
  // Answers also when the task is complete already.
  void DirectComplete() { Complete(); }
  void OnPressed(const Touch&) override;

 private:
  bool PosesForEditor() const override { return false; }
  void SpineAnimationPlay_Complete(bool withEvents);

  Ref<HitArea> myColider;
  Calls<> OnAnimationStart;
  Calls<> OnAnimationFinish;
};
