#pragma once

#include "engine/input/HitArea.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/kinds/SpineTrackTaskController.h"

// A part of a hands-on task: when the tool touches this object, such as a burr in the hair, the guest plays an
// animation. The part is complete when the animation has ended.
class SpineAnimationPlayOnTriggerInteractableTaskController final : public SpineTrackTaskController,
                                                                    public OverlapListener {
 public:
  // The next free animation track, for parts that may play at the same time. It returns to 0 when the idle animation
  // starts.
  static inline int CurrentRunningTrackIndex = 0;

  static void Describe(Description<SpineAnimationPlayOnTriggerInteractableTaskController>& type);

  void Init() override;
  void PlayAfterComplete() override;
  void OnOverlap(HitArea& other, bool began) override;

  Ref<GameObject> TriggerObject;

 private:
  void StartSpineAnimation();
  void ShowMoveObject(bool shown);
  void SpineAnimationPlay_Complete(bool withEvents);

  bool IsAfterTriggerAnimInLoop = false;
  bool IsMoveAndTriggerDifferent = false;
  // The tool, which is hidden while the animation plays, unless `CanIgnoreObjectOff` is true.
  Ref<GameObject> MoveObject;
  bool CanIgnoreObjectOff = false;
  Calls<> OnAnimationStart;
  Calls<> OnAnimationStartCalledAfterDelay;
  Calls<> OnAnimationFinish;
  float playDelay = 0;
  // True after the tool's first touch. The player may go on dragging it over this object, but the animation must start
  // only once.
  bool fired = false;
};
