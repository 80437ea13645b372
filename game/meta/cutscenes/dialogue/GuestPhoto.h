#pragma once

#include "engine/objects/Component.h"

// A guest's photograph: himself as the player has dressed him, once that is known on this device.
class GuestPhoto final : public Component {
 public:
  static void Describe(Description<GuestPhoto>& type);

  void OnEnabled() override;

 private:
  int episode = 0;
  // Of a mansion/guest-as-chosen.
  Ref<GameObject> eyes;
};
