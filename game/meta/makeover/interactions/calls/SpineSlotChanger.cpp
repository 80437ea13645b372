/*
 * Changes the alpha of a list of slots through SpineTextureChange. ChangeTexture switches them at
 * once and marks those that weren't in the wanted state yet. ResetStateOfSlot and
 * ChangeTextureFade change marked slots only, so ChangeTexture must run first.
 * ChangeTextureWithFade neither reads nor sets the marks.
 */
#include "game/meta/makeover/interactions/calls/SpineSlotChanger.h"

#include "engine/motion/Tween.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"

REGISTER(SpineSlotChanger);

void SpineSlotChanger::SpineSlotChangeData::Describe(Description<SpineSlotChangeData>& type) {
  type.Field("SlotId", &SpineSlotChangeData::SlotId).Field("state", &SpineSlotChangeData::state);
}

void SpineSlotChanger::Describe(Description<SpineSlotChanger>& type) {
  type.Field("slotChangeData", &SpineSlotChanger::slotChangeData)
      .Field("spineTextureChange", &SpineSlotChanger::spineTextureChange)
      .Field("FollowSlotId", &SpineSlotChanger::FollowSlotId)
      .Call("ChangeTexture", &SpineSlotChanger::ChangeTexture)
      .Call("ChangeTextureWithFade", &SpineSlotChanger::ChangeTextureWithFade)
      .Call("ResetStateOfSlot", &SpineSlotChanger::ResetStateOfSlot)
      .Call("ChangeTextureFade", &SpineSlotChanger::ChangeTextureFade);
}

void SpineSlotChanger::ChangeTexture() {
  for (SpineSlotChangeData& slot : slotChangeData) {
    // The wanted alpha is 1 for true and 0 for false. If `state` is false and the alpha is already
    // 0, the slot stays unmarked, and a later reset won't show it. Each run sets the mark anew.
    slot.StateModified = spineTextureChange->GetAlphaValue(slot.SlotId) != float(slot.state);
    if (slot.StateModified) spineTextureChange->ToggleAttachment(slot.SlotId, float(slot.state));
  }
}

void SpineSlotChanger::ChangeTextureWithFade() {
  for (const SpineSlotChangeData& slot : slotChangeData) Fade(slot.SlotId, slot.state);
}

void SpineSlotChanger::ResetStateOfSlot() {
  for (const SpineSlotChangeData& slot : slotChangeData) {
    // With `state` false, the slot goes back to alpha 1. If it is there already, no tween is
    // needed.
    const bool isBack = spineTextureChange->GetAlphaValue(slot.SlotId) == float(!slot.state);
    if (slot.StateModified && !isBack) Fade(slot.SlotId, !slot.state);
  }
}

void SpineSlotChanger::ChangeTextureFade() {
  for (const SpineSlotChangeData& slot : slotChangeData) {
    DebugClass::DebugErrorMessage("ChangeTexture ", slot.StateModified ? "True" : "False");
    if (slot.StateModified)
      spineTextureChange->ToggleAttachment(slot.SlotId, spineTextureChange->GetAlphaValue(FollowSlotId));
  }
}

void SpineSlotChanger::Fade(const std::string& slot, bool shown) {
  // The fade starts from the current alpha, so a half-faded slot doesn't jump. The name is
  // captured by value because the tween outlives this call.
  Tween::Value(this, spineTextureChange->GetAlphaValue(slot), float(shown), kSeconds,
               [this, slot](float alpha) { spineTextureChange->ToggleAttachment(slot, alpha); });
}
