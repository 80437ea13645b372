#pragma once

#include <vector>

#include "game/shell/localisation/ThemeChanger.h"

// The theme changers that their owner switches together.
class ThemeChangeUser final : public Component {
 public:
  static void Describe(Description<ThemeChangeUser>& type);

  std::vector<Ref<ThemeChanger>> ThemeChangeAr;
};
