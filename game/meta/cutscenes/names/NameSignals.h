#pragma once

#include <string>

// The player has confirmed his name, or that of a pet.
struct NameEnterSignal {
  std::string Name;
  bool IsFirstTime = false;
};

struct PetNameEnterSignal {
  std::string PetName;
};
