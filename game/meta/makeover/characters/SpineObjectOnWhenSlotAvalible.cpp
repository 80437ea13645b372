/*
 * Passes the state of one slot on to a list of objects, both when SpineTextureChange reports a new
 * alpha through CheckSlot and when this component is enabled, to catch up with the present alpha.
 */
#include "game/meta/makeover/characters/SpineObjectOnWhenSlotAvalible.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"

REGISTER(SpineObjectOnWhenSlotAvalible);

void SpineObjectOnWhenSlotAvalible::SlotAndObjectData::Describe(Description<SlotAndObjectData>& type) {
  type.Field("effectedObject", &SlotAndObjectData::effectedObject)
      .Field("SlotStateToEffectObject", &SlotAndObjectData::SlotStateToEffectObject)
      .Field("ObjectStateOnSlotState", &SlotAndObjectData::ObjectStateOnSlotState);
}

void SpineObjectOnWhenSlotAvalible::SlotAndObjectData::EffectedObjectStateUpdate(bool slotstate) const {
  // With SlotStateToEffectObject true and ObjectStateOnSlotState false, a shown slot gives (true
  // == true) == false, so the object goes off. A hidden slot gives (false == true) == false, so it
  // goes on.
  if (effectedObject) effectedObject->SetActive((slotstate == SlotStateToEffectObject) == ObjectStateOnSlotState);
}

void SpineObjectOnWhenSlotAvalible::Describe(Description<SpineObjectOnWhenSlotAvalible>& type) {
  type.Field("SlotId", &SpineObjectOnWhenSlotAvalible::SlotId)
      .Field("spineTextureChange", &SpineObjectOnWhenSlotAvalible::spineTextureChange)
      .Field("effectedObject", &SpineObjectOnWhenSlotAvalible::effectedObject)
      .Field("skeletonAnimation", &SpineObjectOnWhenSlotAvalible::skeletonAnimation);
}

void SpineObjectOnWhenSlotAvalible::CheckSlot(float value) const {
  // Any alpha above 0 counts as shown, so in a fade-out the objects switch when it reaches 0.
  for (const SlotAndObjectData& entry : effectedObject) entry.EffectedObjectStateUpdate(value > 0);
}

void SpineObjectOnWhenSlotAvalible::OnEnabled() {
  if (spineTextureChange) CheckSlot(spineTextureChange->GetAlphaValue(SlotId));
}
