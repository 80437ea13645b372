/*
 * Lets rubbing change the alpha of one slot step by step, and can also bring the slot to its end
 * state without the player. If the slot may be saved, Init stores that end state at the start, so
 * the stored result doesn't depend on how far the rubbing gets. Step only works out the next alpha
 * and keeps it in `value`; the slot itself changes when SetAlpha is called.
 */
#include "game/meta/makeover/interactions/kinds/SlotFadeKind.h"

#include "engine/draw/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/characters/MakeoverSpineSlotsLoader.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"

void SlotFadeKind::Describe(Description<SlotFadeKind>& type) {
  type.Base<RubbedKind>()
      .Field("myParticle", &SlotFadeKind::myParticle)
      .Field("makeoverSpineSlotsLoader", &SlotFadeKind::makeoverSpineSlotsLoader)
      .Field("isCleaningAndMovingdiffernt", &SlotFadeKind::isCleaningAndMovingdiffernt)
      .Field("MoveObject", &SlotFadeKind::MoveObject)
      .Field("operationType", &SlotFadeKind::operationType)
      .Field("canNotSave", &SlotFadeKind::canNotSave)
      .Field("onFadeValueChange", &SlotFadeKind::onFadeValueChange);
}

void SlotFadeKind::Init() {
  if (cleanerObject) {
    if (!isCleaningAndMovingdiffernt) MoveObject = cleanerObject;
    NoteToolPosition();
    GameDelegates::Raise_OnShowSpineAnimationProgressBar();
  }
  SaveFinalState();
}

void SlotFadeKind::SaveFinalState() {
  if (!canNotSave && makeoverSpineSlotsLoader) makeoverSpineSlotsLoader->SetValueFor(SlotId, int(EndValue()), true);
}

void SlotFadeKind::OnToolCrossed(bool entered) {
  if (entered) return GameDelegates::Raise_OnInteractabeTaskDragStart();
  // Going off at its end is no end of the drag, and must not hold the bar short of its label.
  if (!isComplete) GameDelegates::Raise_OnInteractabeTaskDragEnd();
}

float SlotFadeKind::Alpha() const { return spineTextureChange->GetAlphaValue(SlotId); }

void SlotFadeKind::SetAlpha(float alpha) { spineTextureChange->ToggleAttachment(SlotId, alpha); }

// The result is clamped before the difference is taken, so a step that hits the limit counts only
// for what it really changes. From an alpha of 0.98, a change of 0.05 gives a `value` of 1 and
// returns 0.02.
float SlotFadeKind::Step() {
  const float alpha = Alpha();
  value = Clamp01(alpha + fadeAmount * Clock::Delta() * float(operationType));
  std::ranges::for_each(myParticle, TaskEffects::Start);
  PlayAudio();
  return std::abs(value - alpha);
}

void SlotFadeKind::Conclude(float takenBack) {
  GameDelegates::Raise_OnIncreaseSpineAnimationProgressBar(-takenBack);
  // Complete must come before SwitchOff. Switching off can make the tool leave, and OnToolCrossed
  // tells this apart from a real end of the drag by `isComplete`.
  Complete();
  SwitchOff();
}

void SlotFadeKind::PlayAfterComplete() {
  SaveFinalState();
  AfterPlayDelay({this, [this] {
                    OnEffectBegins();
                    value = EndValue();
                    Tween::Value(this, Alpha(), value, kEffectSeconds, [this](float alpha) { SetAlpha(alpha); });
                  }});
}
