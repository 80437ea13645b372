#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

class Button;
class ThemeChanger;

// One tab: its button, and what shows while it is chosen. Both objects are optional.
struct ThemeChangerButton {
  static void Describe(Description<ThemeChangerButton>& type);

  // The chosen tab takes look 1 and no presses.
  void Mark(bool chosen) const;
  void ShowPanel(bool shown) const;

  Ref<Button> button;
  Ref<GameObject> Panel;
  Ref<GameObject> HasChildTopbar;
  std::vector<Ref<ThemeChanger>> themeChangers;
};

struct LeaderBoardTopbar : ThemeChangerButton {
  static void Describe(Description<LeaderBoardTopbar>& type);

  // One for each tab of the second row.
  std::vector<Ref<GameObject>> ToggleBlocks;
};
