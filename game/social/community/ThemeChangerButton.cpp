/*
 * Switches the look and the content of a tab. Mark and ShowPanel are independent and neither
 * remembers which tab is chosen, so code that changes tabs must call both for the old tab and for
 * the new one.
 */
#include "game/social/community/ThemeChangerButton.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/shell/localisation/ThemeChanger.h"

void ThemeChangerButton::Describe(Description<ThemeChangerButton>& type) {
  type.Field("button", &ThemeChangerButton::button)
      .Field("Panel", &ThemeChangerButton::Panel)
      .Field("HasChildTopbar", &ThemeChangerButton::HasChildTopbar)
      .Field("themeChangers", &ThemeChangerButton::themeChangers);
}

void LeaderBoardTopbar::Describe(Description<LeaderBoardTopbar>& type) {
  type.Base<ThemeChangerButton>().Field("ToggleBlocks", &LeaderBoardTopbar::ToggleBlocks);
}

void ThemeChangerButton::Mark(bool chosen) const {
  Button& control = *button;
  control.SetInteractable(!chosen);
  for (const Ref<ThemeChanger>& look : themeChangers) look->SetTheme(chosen);
}

void ThemeChangerButton::ShowPanel(bool shown) const {
  // Either object may be unset and is then skipped. Mark, in contrast, needs the button.
  for (GameObject* const part : {Panel.Get(), HasChildTopbar.Get()}) {
    if (part) part->SetActive(shown);
  }
}
