#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class SkeletonView;
class SpineTextureChange;

// Switches objects on or off when a certain slot of a guest is shown or hidden. It must be listed in the guest's
// `SpineTextureChange::slotAvalible`.
class SpineObjectOnWhenSlotAvalible final : public Component {
 public:
  struct SlotAndObjectData {
    static void Describe(Description<SlotAndObjectData>& type);

    void EffectedObjectStateUpdate(bool slotstate) const;

    Ref<GameObject> effectedObject;
    bool SlotStateToEffectObject = false;
    // Whether the object is on while the slot's state is `SlotStateToEffectObject`. In the slot's other state, the
    // object's state is the opposite.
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
