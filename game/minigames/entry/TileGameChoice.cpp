/*
 * Shows the tile-match level, starts the music and a sound, and passes the player's choice or the
 * back key on to TileGames.
 */
#include "game/minigames/entry/TileGameChoice.h"

#include <algorithm>

#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/minigames/shared/TileGames.h"

REGISTER(TileGameChoice);

void TileGameChoice::Describe(Description<TileGameChoice>& type) {
  type.Field("level", &TileGameChoice::level)
      .Call("Choose", &TileGameChoice::Choose)
      .Call("GoHome", &TileGameChoice::GoHome);
}

void TileGameChoice::OnStart() {
  // The level shown is at least 1, so a stored 0 reads as level 1.
  level->SetTerm("Level {0}", std::max(1, MyDB::GetIntData(DBKeys::TileMatchLevel)));
  TileGames::StartMusic();
  TileGames::Sound("deal");
}

void TileGameChoice::OnUpdate() {
  if (TileGames::ConsumeBackKey()) GoHome();
}

// The scene's name arrives as the call's argument, so the choice of games isn't fixed here.
void TileGameChoice::Choose(const std::string& scene) { TileGames::Load(scene); }

void TileGameChoice::GoHome() { TileGames::GoHome(); }
