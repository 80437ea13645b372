#pragma once

#include "game/liveops/secrethat/SecretHat.h"
#include "game/liveops/secrethat/SecretHatRewardGenerator.h"
#include "tests/driver/EventPlay.h"

// Ways through the secret hat.
namespace HatPlay {

inline constexpr char kEntry[] = "SecretHatFreePlayPopUp";
inline constexpr char kStage[] = "SecretHatPlayAreaPopUp";
inline constexpr char kBunny[] = "SecretHatGameOverPopUp";
inline constexpr char kWin[] = "SecretHatWinPopUp";

inline SecretHatRewardGenerator& Rules() { return *SecretHatRewardGenerator::Instance; }
inline int Rung() { return SecretHatData::Instance().LevelCounter; }

// From the main screen.
inline void Begin(Game& game, const std::string& button = "free") {
  game.Tap("hatButton/face");
  game.Tap(Concat(kEntry, "/", button));
  game.UntilPopup(kStage);
  game.Advance(1.5);
}

// False when it was the bunny.
inline bool Pick(Game& game, int hat) {
  game.Tap(Concat("place", hat));
  game.Advance(3.2);
  return !game.IsPopupOpen(kBunny);
}

// Pays for every bunny; past the last rung the win popup is open.
inline void ClimbTo(Game& game, int rung) {
  while (Rung() < rung && !game.IsPopupOpen(kWin)) {
    if (Pick(game, 2)) continue;
    game.Tap("pay");
    Pick(game, 3);
  }
}

// Under the second hat.
inline void FindBunny(Game& game) {
  while (Pick(game, 2)) continue;
}

}  // namespace HatPlay
