#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/input/PointerTarget.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/TaskEffects.h"
#include "game/meta/makeover/interactions/kinds/SpineAnimationTaskController.h"

struct SkeletonEvent;

// The scrub kind: each frame in which the finger goes the set way moves an animation on; its rest plays by itself.
class SpineAnimationDurationChangeOnITC final : public SpineAnimationTaskController, public PointerTarget {
 public:
  using Vector2Direction = Vec2;

  static void Describe(Description<SpineAnimationDurationChangeOnITC>& type);

  void Init() override;
  void Skip(Callback<> continueSkip) override { CheckForEvents(std::move(continueSkip)); }
  void PlayAfterComplete() override;

  void OnPressed(const Touch& touch) override { _LastMousePos = touch.World(); }
  void OnHeld(const Touch& touch) override;
  void OnReleased(const Touch&) override { sound.OnRelease(); }

  // x counts if it is not 0, else y; no direction at all is down.
  Vector2Direction DragDirection;

 private:
  const std::string& AnimationName() const override { return animationName; }
  bool CheckIsDragInGivenDirection(Vec2 point, Vec2 last) const;
  void FillEventsData();
  void SetGivenStateOfAnimation();
  void CheckForComplete();
  // Forwards the events that are still to come and whose time, times `stretch`, lies at or before `moment`.
  void ForwardEventsUpTo(float moment, float stretch);

  std::string animationName;
  float playDelay = 0;
  // The times of the animation at which the finger has done its part, which it has reached, and of the step before.
  float finalAmount = 0;
  float fadeAmount = 0;
  float LastTime = 0;
  // Not forwarded yet, by time.
  std::span<const SkeletonEvent> events;
  SoundClipPtr applyClip;
  float maxDragValue = 0;
  // In each frame that counts.
  Calls<> onFadeValueChange;
  Vec2 _LastMousePos;
  RubbingSound sound;
};
