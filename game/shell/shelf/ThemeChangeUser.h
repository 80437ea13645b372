#pragma once

#include <vector>

#include "game/shell/localisation/ThemeChanger.h"

// Holds several ThemeChangers, for code that switches them all together.
class ThemeChangeUser final : public Component {
 public:
  static void Describe(Description<ThemeChangeUser>& type);

  std::vector<Ref<ThemeChanger>> ThemeChangeAr;
};
