#pragma once

#include "engine/input/HitArea.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/kinds/SpineTrackTaskController.h"

// The trigger kind: the tool reaches a spot, the character plays an animation, and the kind is complete.
class SpineAnimationPlayOnTriggerInteractableTaskController final : public SpineTrackTaskController,
                                                                    public OverlapListener {
 public:
  // The next free track when several may play at once. Starting the idle animation sets it back.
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
  // Hidden while the animation plays, unless CanIgnoreObjectOff.
  Ref<GameObject> MoveObject;
  bool CanIgnoreObjectOff = false;
  Calls<> OnAnimationStart;
  Calls<> OnAnimationStartCalledAfterDelay;
  Calls<> OnAnimationFinish;
  float playDelay = 0;
  // A tool that stays in the hand passes the spot again and again.
  bool fired = false;
};
