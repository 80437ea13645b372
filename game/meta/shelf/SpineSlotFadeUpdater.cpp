/*
 * Makes one slot follow the alpha of another. OnEnabled works out from the picked option whether
 * the slot may change and keeps the answer in CanChangeSlot, which ChangeTexture then obeys. The
 * alpha is copied once per call, so ChangeTexture has to be called again to follow a fade.
 */
#include "game/meta/shelf/SpineSlotFadeUpdater.h"

#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/interactions/PickedChoice.h"

REGISTER(SpineSlotFadeUpdater);

void SpineSlotFadeUpdater::Describe(Description<SpineSlotFadeUpdater>& type) {
  type.Field("SlotId", &SpineSlotFadeUpdater::SlotId)
      .Field("FollowSlotId", &SpineSlotFadeUpdater::FollowSlotId)
      .Field("CanOffWhenNotChange", &SpineSlotFadeUpdater::CanOffWhenNotChange)
      .Field("spineTextureChange", &SpineSlotFadeUpdater::spineTextureChange)
      .Call("ChangeTexture", &SpineSlotFadeUpdater::ChangeTexture);
}

void SpineSlotFadeUpdater::OnEnabled() {
  const PickedChoice::Option& choice = PickedChoice::Get();
  // Clears the answer from the last time, since another option may be picked now.
  CanChangeSlot = false;
  for (size_t i = 0; i < choice.SpineSlotDetails.size(); ++i) {
    if (choice.SpineSlotDetails[i].SlotName != SlotId || !choice.SpineSlotDetails[i].canEnableObject) continue;
    DebugClass::DebugErrorMessage("First For index ", i);
    CanChangeSlot = true;
  }
  // The actions come after the details and overrule them: a slot that a detail allows is still
  // blocked by an action whose State is false. Among several actions for the slot, the last one
  // counts.
  for (size_t i = 0; i < choice.SpineSlotActions.size(); ++i) {
    if (choice.SpineSlotActions[i].SlotName != SlotId) continue;
    CanChangeSlot = choice.SpineSlotActions[i].State;
    // An alpha of 0 hides the slot here, since ChangeTexture won't touch it while CanChangeSlot is
    // false.
    if (!CanChangeSlot && CanOffWhenNotChange) spineTextureChange->ToggleAttachment(SlotId, 0);
    DebugClass::DebugErrorMessage("Second For index ", i, CanChangeSlot ? " True" : " False");
  }
}

void SpineSlotFadeUpdater::ChangeTexture() {
  DebugClass::DebugErrorMessage("ChangeTexture ", CanChangeSlot ? "True" : "False");
  if (CanChangeSlot) spineTextureChange->ToggleAttachment(SlotId, spineTextureChange->GetAlphaValue(FollowSlotId));
}
