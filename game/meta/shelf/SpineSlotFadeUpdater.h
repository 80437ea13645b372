#pragma once

#include "engine/objects/Component.h"

class SpineTextureChange;

// Sets the alpha of the slot `SlotId` to that of the slot `FollowSlotId`, if the option that the player has picked
// shows `SlotId`.
class SpineSlotFadeUpdater final : public Component {
 public:
  static void Describe(Description<SpineSlotFadeUpdater>& type);

  void ChangeTexture();
  void OnEnabled() override;

 private:
  std::string SlotId;
  std::string FollowSlotId;
  // If true, a slot that the picked option switches off is hidden at once.
  bool CanOffWhenNotChange = false;
  Ref<SpineTextureChange> spineTextureChange;
  bool CanChangeSlot = false;
};
