#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/kinds/SpineTrackTaskController.h"

class HitArea;

// A part of a hands-on task: when the player taps on this object, such as a present, the guest plays an animation. The
// part is complete when the animation has ended.
class SpineAnimationPlayOnTapOnObject final : public SpineTrackTaskController, public PointerTarget {
 public:
  static inline int CurrentRunningTrackIndex = 0;

  static void Describe(Description<SpineAnimationPlayOnTapOnObject>& type);

  void Init() override;
  void PlayAfterComplete() override;
  // Completes this part, and calls back even if it was already complete.
  void DirectComplete() { Complete(); }
  void OnPressed(const Touch&) override;

 private:
  bool PosesForEditor() const override { return false; }
  void SpineAnimationPlay_Complete(bool withEvents);

  Ref<HitArea> myColider;
  Calls<> OnAnimationStart;
  Calls<> OnAnimationFinish;
};
