#pragma once

#include "engine/objects/Component.h"

// Writes the name of the player's country into the Text of the same object.
class SetCurrentCountry final : public Component {
 public:
  void SetCountry();

  void OnEnabled() override { SetCountry(); }
};
