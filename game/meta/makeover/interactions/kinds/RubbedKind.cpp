/*
 * Turns the movement of a tool into steps of an effect. OnOverlap keeps track of whether the tip
 * touches this object, and OnUpdate calls FadeBasedOnMovement whenever the mover has gone far
 * enough. A skip uses ExecuteInstant instead.
 */
#include "game/meta/makeover/interactions/kinds/RubbedKind.h"

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"

void RubbedKind::Describe(Description<RubbedKind>& type) {
  type.Base<BaseInteractableTaskController>()
      .Field("SlotId", &RubbedKind::SlotId)
      .Field("spineTextureChange", &RubbedKind::spineTextureChange)
      .Field("cleanerObject", &RubbedKind::cleanerObject)
      .Field("fadeAmount", &RubbedKind::fadeAmount)
      .Field("cleaningThreshold", &RubbedKind::cleaningThreshold)
      .Field("playDelay", &RubbedKind::playDelay)
      .Field("applyClip", &RubbedKind::applyClip)
      .Field("FinishClip", &RubbedKind::FinishClip);
}

void RubbedKind::Skip(Callback<> continueSkip) {
  SkipSoon({this, &RubbedKind::ExecuteInstant}, std::move(continueSkip));
}

void RubbedKind::OnFinish() {
  if (GameObject* const tool = Mover()) tool->SetActive(false);
}

void RubbedKind::NoteToolPosition() {
  if (const GameObject* const tool = Mover()) lastCleanerPosition = tool->Position();
}

void RubbedKind::OnOverlap(HitArea& other, bool began) {
  // A disabled component refuses a new touch but still accepts the end of one, so `isCleaning`
  // doesn't stay true.
  if (&other.Object() != Tip() || (began && !IsEnabled())) return;
  isCleaning = began;
  if (began) NoteToolPosition();
  OnToolCrossed(began);
}

void RubbedKind::OnUpdate() {
  if (Input::TouchEnded()) sound.OnRelease();
  const GameObject* const tool = Mover();
  // Short movements add up, because the position is noted only at a step. With a threshold of 0.1
  // and 0.04 per frame in one direction, the third frame makes the step, at 0.12.
  if (!isCleaning || !tool || Distance(tool->Position(), lastCleanerPosition) <= cleaningThreshold) return;
  NoteToolPosition();
  FadeBasedOnMovement();
}

void RubbedKind::AfterPlayDelay(Callback<> effect) {
  if (IsSkipRunning()) playDelay = 0;
  Tween::After(this, playDelay, effect).SetScaled();
}
