/*
 * Walks through the development build's tools as a developer would, from the main screen to the
 * cheat panel and the staff code. Desk gives the options for starting in the editor scene, while
 * ComeHome brings a running game to a main screen without popups. Select opens the cheat panel if
 * needed, uses Reach to scroll to a cheat and then taps it.
 */
#pragma once

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/Play.h"

// Steps that a developer takes in the development build.
namespace Developer {

inline PlayOptions Desk() {
  return {.data = DataFolder().Prepare([] { System::SetDevelopmentBuild(true); }), .open = "Match3EditorScene"};
}

inline void ClearScreen(Game& game) {
  // Time advances before each check, so a popup that opens within a second of the last one closing
  // is hidden too.
  for (game.Advance(1); PopupManager::Instance->IsAnyPopupOpen(); game.Advance(1))
    PopupManager::Instance->HideActivePopup();
}

inline void ComeHome(Game& game) {
  System::SetDevelopmentBuild(true);
  GameSteps::PrepareStore();
  // Raises the level to at least 8 but never lowers it: 3 becomes 8, and 12 stays 12.
  game.Prefs().Set("Level", std::max(game.Prefs().GetInt("Level"), 8));
  GameSteps::GoHome(game);
  ClearScreen(game);
}

// Scrolls to an entry of the cheat panel and returns it. `list` is "cheats" or "arguments".
inline GameObject& Reach(Game& game, const std::string& list, const std::string& name) {
  // The cheat panel must already be open, since the result of FindOpen is used unchecked. Select
  // makes sure of that.
  const GameObject& panel = PopupManager::Instance->FindOpen("MansionPopupTest")->Object();
  for (GameObject* const entry : panel.Find(list + "/items")->Children()) {
    if (entry->Name() != name) continue;
    entry->GetAbove<Scroll>()->Show(*entry->Get<Rect>());
    game.Step(2);
    return *entry;
  }
  throw DriverFailure("the panel has no " + name);
}

inline void Select(Game& game, const std::string& cheat) {
  if (!game.IsPopupOpen("MansionPopupTest")) {
    ClearScreen(game);
    game.Tap("cheatEntry/cheats");
    game.Advance(0.6);
  }
  Reach(game, "cheats", cheat);
  game.Tap("cheats/" + cheat);
  game.Step(2);
}

inline void Type(Game& game, InputField& field, const std::string& text) {
  // Empties the field first, so that old text doesn't mix with the new. The line break typed after
  // the text confirms the entry.
  field.SetQuietly("");
  field.Focus();
  game.Type(text + "\n");
  game.Step(2);
}

inline void EnterStaffCode(Game& game, const std::string& code) {
  // The field is looked up after the sixth tap, because the taps are what bring it up.
  for (int tap = 0; tap < 6; ++tap) game.Tap("staffSpot");
  Type(game, *game.Find("staffCode")->Get<InputField>(), code);
}

}  // namespace Developer
