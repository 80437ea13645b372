/*
 * Shows the daily reward, the rewards for playing time and the popup for returning players.
 */
#include "game/core/store/DBKeys.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/liveops/daily/WelcomebackPopup.h"
#include "tools/driver/Screens.h"

SCREEN("DailyRewardInitilizer/day-5", [](Game& game) {
  game.Open("PopupStage");
  game.Step();
  // The index counts from 0, so 4 is the fifth day.
  game.Prefs().Set(DBKeys::DailyRewardDayIndex, 4);
  game.Open("DailyRewardInitilizer");
});

SCREEN("PlayTimeRewardController/reached", [](Game& game) {
  // Set before the popup opens, so that the first box has been reached and can be claimed.
  GameTimeRecord::TimeSinceStart = 12 * 60;
  game.Open("PlayTimeRewardController");
  game.Tap("box0/claim");
  game.Advance(5);
});

SCREEN("PlayTimeRewardController/hint", [](Game& game) {
  game.Open("PlayTimeRewardController");
  game.Tap("help");
  game.Advance(1);
});

SCREEN("WelcomebackPopup/filled", [](Game& game) {
  game.Open("WelcomebackPopup");
  game.Get<WelcomebackPopup>()->FillUpdatePanelData();
  game.Advance(1.5);
});
