#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class SkeletonView;
class SpineTextureChange;

// Switches objects as one slot of a guest is shown or hidden. The guest lists it in `slotAvalible`.
class SpineObjectOnWhenSlotAvalible final : public Component {
 public:
  struct SlotAndObjectData {
    static void Describe(Description<SlotAndObjectData>& type);

    void EffectedObjectStateUpdate(bool slotstate) const;

    Ref<GameObject> effectedObject;
    bool SlotStateToEffectObject = false;
    // The object's state while the slot has the one above; otherwise it has the opposite.
    bool ObjectStateOnSlotState = false;
  };

  static void Describe(Description<SpineObjectOnWhenSlotAvalible>& type);

  void CheckSlot(float value) const;

  void OnEnabled() override;

  std::string SlotId;
  Ref<SpineTextureChange> spineTextureChange;
  std::vector<SlotAndObjectData> effectedObject;
  Ref<SkeletonView> skeletonAnimation;
};
