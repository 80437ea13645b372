#pragma once

#include "engine/device/StandIns.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tools/driver/Game.h"

namespace Passes {

inline constexpr char kPanel[] = "SeasonPassUIPanel";

inline SeasonPassController& Controller() { return *SeasonPassController::instance; }
inline int Coins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

inline void SetKeys(int keys) {
  for (const SeasonPassType type : kSeasonPassTypes) SeasonPassController::SetSeasonPassCollectedKeyCount(type, keys);
}

inline void Open(Game& game) {
  game.Tap("passButton/face");
  game.UntilPopup(kPanel);
  game.Advance(0.7);
}

// Buys the pass that the panel shows, and waits until the celebration is over.
inline void Buy(Game& game, const std::string& button = "buyCafe") {
  game.Tap("activate");
  StandIns::AnswerNext("Purchases.Buy", "buy");
  game.Tap(button);
  game.Tap("SeasonPassUIPanel/cart/done");
  game.Advance(3);
}

}  // namespace Passes
