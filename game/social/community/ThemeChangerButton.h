#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

class Button;
class ThemeChanger;

// A tab: its button, and up to two objects that are shown while the tab is chosen.
struct ThemeChangerButton {
  static void Describe(Description<ThemeChangerButton>& type);

  // Sets the button to theme 1 if the tab is chosen, otherwise to theme 0. The button of the chosen tab cannot be
  // pressed.
  void Mark(bool chosen) const;
  void ShowPanel(bool shown) const;

  Ref<Button> button;
  Ref<GameObject> Panel;
  Ref<GameObject> HasChildTopbar;
  std::vector<Ref<ThemeChanger>> themeChangers;
};

struct LeaderBoardTopbar : ThemeChangerButton {
  static void Describe(Description<LeaderBoardTopbar>& type);

  // One object for each tab of the second row, for example a list of all players and a list of those in the player's
  // country. Only the object of the chosen tab is shown.
  std::vector<Ref<GameObject>> ToggleBlocks;
};
