#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/input/PointerTarget.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/TaskEffects.h"
#include "game/meta/makeover/interactions/kinds/SpineAnimationTaskController.h"

struct SkeletonEvent;

// A part of a hands-on task: the finger moves an animation on, for example while combing. Each frame in which the
// finger moves in `DragDirection` advances it by `maxDragValue` seconds. From `finalAmount` on, it plays by itself.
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

  // Which way the finger must move. If x isn't 0, y is ignored. {0, 0} means down.
  Vector2Direction DragDirection;

 private:
  const std::string& AnimationName() const override { return animationName; }
  bool CheckIsDragInGivenDirection(Vec2 point, Vec2 last) const;
  void FillEventsData();
  void SetGivenStateOfAnimation();
  void CheckForComplete();
  // Raises the events that are still to come, up to the time `moment`. The events' own times are multiplied by
  // `stretch` before they are compared.
  void ForwardEventsUpTo(float moment, float stretch);

  std::string animationName;
  float playDelay = 0;
  // Three times in the animation, in seconds: where the finger's work ends, where the animation is now, and where it
  // was one step before.
  float finalAmount = 0;
  float fadeAmount = 0;
  float LastTime = 0;
  // The events that haven't been raised yet, sorted by time.
  std::span<const SkeletonEvent> events;
  SoundClipPtr applyClip;
  float maxDragValue = 0;
  // Called in each frame in which the finger moves the animation on.
  Calls<> onFadeValueChange;
  Vec2 _LastMousePos;
  RubbingSound sound;
};
