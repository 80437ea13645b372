#pragma once

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"
#include "game/core/store/DBKeys.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/Game.h"
#include "tools/driver/GameSteps.h"

// Goes to the main screen, and waits until the other device's progress has arrived, even if that restarts the game.
inline void OpenAt(Game& game, int level) {
  GameSteps::GoHome(game);
  game.Until("the other device's progress", [&] { return game.Prefs().GetInt("Level") >= level; }, 60);
  game.Advance(3);
  GameSteps::GoHome(game);
}

// Changes the cloud save as if the player had just won this on another device.
inline void PlayElsewhere(int levels, int coins = 50, int mallets = 0) {
  Fields wallet = SharedCloud::Progress("1", "GlobalData").GetFields();
  wallet["Level"] = wallet["Level"].Int() + levels;
  wallet = SavedElsewhere(wallet, {{DBKeys::CoinStorage, coins}, {DBKeys::MalletBoosterStorage, mallets}});
  DocumentClient& other = CloudServices::Current().OtherClient(std::nullopt);
  other.At("UserGameProgressData/1/Data/GlobalData").Set(wallet).Then(Forever(), [](CloudResult) {});
}

inline void WinElsewhere() { PlayElsewhere(1); }
