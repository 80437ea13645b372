#pragma once

#include "engine/objects/Component.h"

class SpineTextureChange;

// Lets a slot follow the alpha of another, if the picked choice shows it.
class SpineSlotFadeUpdater final : public Component {
 public:
  static void Describe(Description<SpineSlotFadeUpdater>& type);

  void ChangeTexture();
  void OnEnabled() override;

 private:
  std::string SlotId;
  std::string FollowSlotId;
  // A slot that the choice switches off is hidden at once.
  bool CanOffWhenNotChange = false;
  Ref<SpineTextureChange> spineTextureChange;
  bool CanChangeSlot = false;
};
