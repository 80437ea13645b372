/*
 * Drives the button that leads to the tile-match game. On creation it makes sure that MyDB holds a
 * level, shows it, subscribes to data syncs to refresh it, and hides the button on early levels. A
 * tap stops the music, blocks input for a moment, logs the screen and loads the loading scene.
 */
#include "game/minigames/entry/TileMatchBtn.h"

#include "engine/files/Preferences.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/minigames/shared/SceneFade.h"
#include "game/minigames/shared/TileGames.h"
#include "game/services/analytics/reports/UserSessionEvents.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"

REGISTER(TileMatchBtn);

namespace {

constexpr float kEntryBlockSeconds = 1.5f;
constexpr int kLastLevelWithoutTiles = 10;

}  // namespace

void TileMatchBtn::Describe(Description<TileMatchBtn>& type) {
  type.Field("levelNo", &TileMatchBtn::levelNo)
      .Call("StartTileMatchPlayArea", &TileMatchBtn::StartTileMatchPlayArea)
      .Call("BackToPreloader", &TileMatchBtn::BackToPreloader);
}

void TileMatchBtn::OnCreated() {
  if (!MyDB::HasKey(DBKeys::TileMatchLevel)) {
    // Carries over the level kept in Preferences, or begins at 1 if there is none. It must come
    // before ShowLevel, which reads MyDB; later runs find the key and skip this.
    MyDB::SETDATA(DBKeys::TileMatchLevel, Preferences::GetInt(DBKeys::TileMatchLevel, 1));
  }
  ShowLevel();
  // The player may have won tile games on another device.
  GameDelegates::OnDataSync.Add(this, &TileMatchBtn::ShowLevel);
  // Level 10 still hides the button and level 11 leaves it visible. The check runs at creation
  // only, and a data sync refreshes just the number.
  if (SPrefs::GetInt(DBKeys::Level) <= kLastLevelWithoutTiles) Object().SetActive(false);
}

void TileMatchBtn::ShowLevel() { levelNo->SetText(Concat(MyDB::GetIntData(DBKeys::TileMatchLevel))); }

void TileMatchBtn::StartTileMatchPlayArea() {
  // A second tap during a fade or a scene load is dropped, so the steps below don't run twice for
  // one departure.
  if (SceneFade::IsLeaving() || Scenes::IsLoading()) return;
  AudioManager::Instance->StopMusic();
  if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->OpenProcessLoaderSometime(1, kEntryBlockSeconds);
  if (UserSessionEvents::instance) UserSessionEvents::instance->LogScreen("TileMatchScreen");
  TileGames::Load(DBKeys::TileMatchLoadingScreen);
}

void TileMatchBtn::BackToPreloader() { TileGames::GoHome(); }
