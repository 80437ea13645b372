#pragma once

#include "engine/cloud/FakeCloud.h"
#include "engine/device/StandIns.h"
#include "game/core/store/DBKeys.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"

// Helpers for tests with ads.
namespace AdPlay {

inline int Calls(std::string_view beginning) { return StandIns::Count(beginning); }
inline int Coins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

// Goes to the main screen, past the ad on the start screen. From then on, full-screen ads are watched to their end at
// once.
inline void GoHome(Game& game) {
  StandIns::AnswerAlways("Ads.Show", "earn");
  LevelRoad::GoHome(game);
  StandIns::ClearRecorded();
}

// Wins the level that is being loaded or played, and returns to the main screen.
inline void WinAndComeHome(Game& game) {
  LevelRoad::UntilPlaying(game);
  LevelRoad::Win(game);
  game.Advance(3);
  game.Tap("LevelSuccessPopup/continue");
  game.UntilScene("MainScene", 30);
  game.Advance(4);
}

}  // namespace AdPlay
