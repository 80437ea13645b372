#pragma once

#include "engine/objects/Component.h"

// A framed photograph of an episode's guest, dressed as the player has chosen. While this look is unknown on the
// device, the drawn picture of the template is seen instead.
class GuestPhoto final : public Component {
 public:
  static void Describe(Description<GuestPhoto>& type);

  void OnEnabled() override;

 private:
  int episode = 0;
  // The object "eyes" in the template mansion/guest-as-chosen.
  Ref<GameObject> eyes;
};
