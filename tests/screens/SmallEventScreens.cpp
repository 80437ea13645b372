/*
 * Shows the wheel, Granny's mission and Henry's fortune at chosen stages. ArriveAtSmallEvents sets
 * the level and the day and clears away open popups. The helpers then write progress into the
 * preferences and open the event's popup, in this order, so that the popup starts with that
 * progress. Each helper returns a function that SCREEN runs later.
 */
#include "game/liveops/fortune/HenryFortunePanelHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/LevelRoad.h"
#include "tools/driver/Screens.h"

namespace {

// Arrives on a day of March 2027. On Wednesday the 3rd the wheel and Granny's mission run, on Friday the 5th the wheel
// and Henry's fortune.
void ArriveAtSmallEvents(Game& game, int day = 3) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 35);
  EventPlay::Arrive(game, "none", {2027, 3, day, 12, 0, 0, DateTime::Kind::Utc});
  for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
  game.Advance(0.5);
}

// The buttons are pressed in the given order, each looked up inside the wheel's popup, so that a
// button with the same name elsewhere isn't tapped.
auto WheelAfterPressing(std::vector<std::string> buttons, bool hasSpun = false) {
  return [=](Game& game) {
    ArriveAtSmallEvents(game);
    // Stores midnight at the start of March 4 as ticks in text form. Arrival is at noon on March
    // 3, so this time is still twelve hours ahead.
    if (hasSpun) game.Prefs().Set("SpinnerTimer", Concat(DateTime(2027, 3, 4).Ticks()));
    game.Open("JackpotSpinerPopUp");
    for (const std::string& button : buttons) game.Tap("JackpotSpinerPopUp/" + button);
    game.Advance(2);
  };
}

auto GrannyAt(int step, int progress) {
  return [=](Game& game) {
    ArriveAtSmallEvents(game);
    game.Prefs().Set("GranyMissionCurrentLevel", step);
    game.Prefs().Set("GranyMissionCurrentProgress", progress);
    game.Open("GranyMissionPopUp");
    game.Advance(1);
  };
}

auto FortuneAt(int level, int score, FortuneType track = FortuneType::HenryFortune) {
  return [=](Game& game) {
    // Day 5 is needed here, since the default day 3 has no fortune.
    ArriveAtSmallEvents(game, 5);
    game.Prefs().Set(HenryFortune::HenryFortuneCurrentLevelProgress, level);
    game.Prefs().Set(HenryFortune::HenryFortuneCurrentProgress, score);
    game.Open("HenryFortuneMainPopUp");
    game.Advance(2.5);
    // The track is chosen last, because the panel handler is looked up in the popup that has just
    // opened. Without an argument it is Henry's own track.
    game.Get<HenryFortunePanelHandler>()->SetCurrentFortune(track);
  };
}

}  // namespace

SCREEN("JackpotSpinerPopUp", WheelAfterPressing({}));
SCREEN("JackpotSpinerPopUp/premium", WheelAfterPressing({}, true));
SCREEN("JackpotSpinerPopUp/coin", WheelAfterPressing({"coinTab"}));
SCREEN("JackpotSpinerPopUp/booster", WheelAfterPressing({"boosterTab"}, true));
SCREEN("HintJackpotRewardOds", WheelAfterPressing({"help"}, true));

SCREEN("GranyMissionPopUp", GrannyAt(0, 0));
SCREEN("GranyMissionPopUp/middle", GrannyAt(6, 54));
SCREEN("GranyMissionPopUp/last", GrannyAt(23, 999));

SCREEN("HenryFortuneMainPopUp", FortuneAt(0, 0));
SCREEN("HenryFortuneMainPopUp/middle", FortuneAt(3, 310));
SCREEN("HenryFortuneMainPopUp/coin", FortuneAt(3, 310, FortuneType::CoinFortune));
// Level 10 with no score stands for a finished track, and the next screen uses the same numbers
// for the booster track.
SCREEN("HenryFortuneMainPopUp/finished", FortuneAt(10, 0));
SCREEN("HenryFortuneMainPopUp/booster-finished", FortuneAt(10, 0, FortuneType::BoosterFortune));

SCREEN("HenryFortuneButton/home", [](Game& game) {
  GameSteps::PrepareStore();
  game.Prefs().Set(HenryFortune::HenryFortuneCurrentProgress, 60);
  ArriveAtSmallEvents(game, 5);
});
