#pragma once

#include <gtest/gtest.h>

#include <functional>

#include "engine/ui/Terms.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "tools/driver/Game.h"

// Runs `look` in each language that the game offers. Changes the language as the settings do.
inline void ForEachLanguage(Game& game, const std::function<void()>& look) {
  MyLocalizationManager& languages = *game.Get<MyLocalizationManager>();
  for (const std::string& code : languages.GetLanguageCodes()) {
    SCOPED_TRACE(code);
    languages.ChangeLanguage(code);
    game.Until("the language has changed", [&] { return Terms::Language() == code; });
    look();
  }
}
