/*
 * Turns rubbing into a colour fade on the guest's slots. Each FadeBasedOnMovement call raises the
 * shared fade value and tints the slots with a blend from bleached to picked. Once the value
 * reaches 1, the finish effect plays and ExecuteInstant sets the exact colour, completes the part
 * and switches it off. PlayAfterComplete takes another path: after a delay it tweens from the
 * present colour to the picked one.
 */
#include "game/meta/makeover/interactions/kinds/SpineColorChangeOnTriggerInteractableTaskContainer.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/interactions/PickedChoice.h"

REGISTER(SpineColorChangeOnTriggerInteractableTaskContainer);

void SpineColorChangeOnTriggerInteractableTaskContainer::Describe(
    Description<SpineColorChangeOnTriggerInteractableTaskContainer>& type) {
  type.Base<RubbingTaskController>().Field("triggerObject",
                                           &SpineColorChangeOnTriggerInteractableTaskContainer::triggerObject);
}

void SpineColorChangeOnTriggerInteractableTaskContainer::Init() {
  fadevalue = 0;
  NoteToolPosition();
}

std::vector<std::string> SpineColorChangeOnTriggerInteractableTaskContainer::Slots() const {
  // A slot named in the data wins. The picked option's slots are looked up on each call, so a list
  // found earlier is never reused.
  if (!SlotId.empty()) return {SlotId};
  std::vector<std::string> slots;
  for (const auto& detail : PickedChoice::Get().SpineSlotDetails) {
    if (detail.IsColorChange) slots.push_back(detail.SlotName);
  }
  return slots;
}

void SpineColorChangeOnTriggerInteractableTaskContainer::Tint(Color colorvalue) {
  for (const std::string& slot : Slots()) spineTextureChange->ChangeColor(slot, colorvalue);
}

void SpineColorChangeOnTriggerInteractableTaskContainer::FadeBasedOnMovement() {
  // `fadeAmount` is a rate per second: at 0.5, two seconds of rubbing lead from 0 to 1.
  fadevalue = Clamp01(fadevalue + fadeAmount * Clock::Delta());
  PlayAudio();
  if (fadevalue < 1) return Tint(Lerp(PickedChoice::kBleached, PickedChoice::SlotColor(), fadevalue));
  TaskEffects::Play(FinishClip);
  ExecuteInstant();
}

void SpineColorChangeOnTriggerInteractableTaskContainer::ExecuteInstant() {
  // A call that doesn't come from the fade can find it part-way, so set the end value here.
  fadevalue = 1;
  Tint(PickedChoice::SlotColor());
  Complete();
  SwitchOff();
}

void SpineColorChangeOnTriggerInteractableTaskContainer::PlayAfterComplete() {
  AfterPlayDelay({this, [this] {
                    const std::vector<std::string> slots = Slots();
                    // An option without coloured slots leaves nothing to tween, and `front()`
                    // needs at least one slot. The first slot's colour is the start for all of
                    // them.
                    if (slots.empty()) return;
                    Tween::Value(this, spineTextureChange->GetColorValue(slots.front()), PickedChoice::SlotColor(),
                                 kEffectSeconds, [this](Color color) { Tint(color); });
                  }});
}
