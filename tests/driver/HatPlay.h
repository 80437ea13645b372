#pragma once

#include "game/liveops/secrethat/SecretHat.h"
#include "game/liveops/secrethat/SecretHatRewardGenerator.h"
#include "tests/driver/EventPlay.h"

// Steps for tests of the Secret Hat. On each rung, the player opens one of four hats. If the bunny is under it, the run
// is over unless the player pays.
namespace HatPlay {

inline constexpr char kEntry[] = "SecretHatFreePlayPopUp";
inline constexpr char kStage[] = "SecretHatPlayAreaPopUp";
inline constexpr char kBunny[] = "SecretHatGameOverPopUp";
inline constexpr char kWin[] = "SecretHatWinPopUp";

inline SecretHatRewardGenerator& Rules() { return *SecretHatRewardGenerator::Instance; }
inline int Rung() { return SecretHatData::Instance().LevelCounter; }

// Opens the event from the main screen and starts a run with "free" or "paid", the buttons of its first window.
inline void Begin(Game& game, const std::string& button = "free") {
  game.Tap("hatButton/face");
  game.Tap(Concat(kEntry, "/", button));
  game.UntilPopup(kStage);
  game.Advance(1.5);
}

// Opens a hat. Returns false if the bunny was under it.
inline bool Pick(Game& game, int hat) {
  game.Tap(Concat("place", hat));
  game.Advance(3.2);
  return !game.IsPopupOpen(kBunny);
}

// Opens hats until the run has reached this rung, and pays to go on after each bunny. After the last rung, the win
// popup is open.
inline void ClimbTo(Game& game, int rung) {
  while (Rung() < rung && !game.IsPopupOpen(kWin)) {
    if (Pick(game, 2)) continue;
    game.Tap("pay");
    Pick(game, 3);
  }
}

// Opens the second hat again and again, until the bunny is under it.
inline void FindBunny(Game& game) {
  while (Pick(game, 2)) continue;
}

}  // namespace HatPlay
