#pragma once

#include <string>

// Fired when the player has confirmed the player's own name. PetNameEnterSignal is fired for a pet's name.
struct NameEnterSignal {
  std::string Name;
  bool IsFirstTime = false;
};

struct PetNameEnterSignal {
  std::string PetName;
};
