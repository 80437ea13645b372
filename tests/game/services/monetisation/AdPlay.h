#pragma once

#include "engine/cloud/FakeCloud.h"
#include "engine/device/StandIns.h"
#include "game/core/store/DBKeys.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"

// Ways through a game that has ads.
namespace AdPlay {

inline int Calls(std::string_view beginning) { return StandIns::Count(beginning); }
inline int Coins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

// Past the start screen and its ad. From here on full-screen ads are watched to their end at once.
inline void GoHome(Game& game) {
  StandIns::AnswerAlways("Ads.Show", "earn");
  LevelRoad::GoHome(game);
  StandIns::ClearRecorded();
}

// Starts from the level's scene.
inline void WinAndComeHome(Game& game) {
  LevelRoad::UntilPlaying(game);
  LevelRoad::Win(game);
  game.Advance(3);
  game.Tap("LevelSuccessPopup/continue");
  game.UntilScene("MainScene", 30);
  game.Advance(4);
}

}  // namespace AdPlay
