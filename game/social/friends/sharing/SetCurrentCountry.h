#pragma once

#include "engine/objects/Component.h"

// Shows the player's country in its object's text, which its style fits to the box.
class SetCurrentCountry final : public Component {
 public:
  void SetCountry();

  void OnEnabled() override { SetCountry(); }
};
