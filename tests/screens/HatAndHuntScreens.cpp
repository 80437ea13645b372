/*
 * Brings the player home in March 2027 with the hat game and the daily hunt running, then plays
 * each to a chosen point. The hat screens climb to a rung and may add a last action. The hunt
 * screens live through the earlier days one by one, set today's progress and tap their way into
 * the popup.
 */
#include "engine/device/StandIns.h"
#include "game/liveops/framework/bridge/DailyHunt.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/HatPlay.h"
#include "tools/driver/Screens.h"

namespace {

// A day of March 2027. The 1st is a Monday.
DateTime PastimeDay(int day) { return {2027, 3, day, 12, 0, 0, DateTime::Kind::Utc}; }

void ArriveForPastimes(Game& game, int day = 1) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 38);
  game.Prefs().Set("CoinsStorage", 24500);
  EventPlay::Arrive(game, "DailyHuntEvent", PastimeDay(day));
  // The greetings of the arrival are closed first, because the screens go on to tap buttons at
  // home.
  for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
  game.Advance(0.5);
}

auto HatRun(int rung, std::function<void(Game&)> then = {}) {
  return [=](Game& game) {
    ArriveForPastimes(game);
    HatPlay::Begin(game);
    HatPlay::ClimbTo(game, rung);
    // An empty function must not be called, so screens that only climb leave `then` out.
    if (then) then(game);
  };
}

// Shows the given day of the hunt, with `percent` per cent of its target reached. The gifts of the days before are
// collected.
auto HuntOf(int day, int percent, std::vector<std::string> taps = {}) {
  return [=](Game& game) {
    ArriveForPastimes(game);
    // Each round collects the gift of one day and moves the clock to the next. For day 3 it runs
    // twice and sets 2 March, then 3 March; for day 1 it doesn't run, and the date stays at the 1
    // March of the arrival.
    for (int past = 1; past < day; ++past) {
      DailyHunt::MarkGiftCollected();
      game.SetUtc(PastimeDay(past + 1));
      game.Advance(1.5);
    }
    // Multiplies before it divides: in whole numbers 60 / 100 would be 0, and the progress would
    // be lost.
    game.Prefs().Set("WeaklyHuntCurrentProgress", DailyHunt::TodaysTarget() * percent / 100);
    // The progress was written straight to the prefs, so listeners are told of the change by hand.
    DailyHunt::OnChanged.Raise();
    game.Advance(1);
    for (const std::string& button : taps) game.Tap(button);
  };
}

}  // namespace

SCREEN("SecretHatFreePlayPopUp/paid", [](Game& game) {
  ArriveForPastimes(game);
  // Uses up the free play, so that the popup opened by the tap below has to offer a paid one.
  SecretHat::UseFreePlay();
  game.Advance(1);
  game.Tap("hatButton/face");
});
SCREEN("SecretHatPlayAreaPopUp", HatRun(1));
SCREEN("SecretHatPlayAreaPopUp/middle", HatRun(9));
SCREEN("SecretHatPlayAreaPopUp/hint", HatRun(1, [](Game& game) { game.Tap("help"); }));
SCREEN("SecretHatPlayAreaPopUp/continued", HatRun(3, [](Game& game) {
         HatPlay::FindBunny(game);
         game.Tap("pay");
       }));
SCREEN("SecretHatGameOverPopUp", HatRun(3, HatPlay::FindBunny));
SCREEN("SecretHatGameOverPopUp/ad", [](Game& game) {
  // The ad's answer and the ads setting are in place before the run starts, so they hold when the
  // bunny ends it.
  StandIns::AnswerAlways("Ads.Show", "earn");
  GameSteps::PrepareStore();
  game.Prefs().Set(GameSteps::kAdsKey, GameSteps::kAdsReady);
  HatRun(1, HatPlay::FindBunny)(game);
});
SCREEN("SecretHatWinPopUp", HatRun(4, [](Game& game) {
         game.Tap("take");
         game.Tap("yes");
       }));
SCREEN("SecretHatWinPopUp/top", HatRun(41));

SCREEN("DailyHuntButton/home", HuntOf(3, 60));
SCREEN("DailyHuntPopUp", HuntOf(1, 0, {"huntButton/face"}));
SCREEN("DailyHuntPopUp/middle", HuntOf(3, 60, {"huntButton/face"}));
SCREEN("DailyHuntPopUp/full", HuntOf(7, 100, {"huntButton/face"}));
SCREEN("DailyHuntPopUp/claimed", HuntOf(4, 100, {"huntButton/face", "DailyHuntPopUp/claim"}));
SCREEN("DailyHuntPopUp/hint", HuntOf(3, 0, {"huntButton/face", "DailyHuntPopUp/info"}));
