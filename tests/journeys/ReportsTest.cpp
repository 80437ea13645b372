#include <gmock/gmock.h>

#include <fstream>

#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/Telemetry.h"
#include "engine/device/StandIns.h"
#include "engine/json/Format.h"
#include "engine/json/Json.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/RaceAndDuel.h"
#include "tests/game/liveops/Calendar.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/Story.h"

namespace {

constexpr int kFirstLevel = 28;
// The player wins this level with three moves left, and leaves at once. The win is reported at the next start.
constexpr int kLeftLevel = 31;
constexpr int kLastLevel = 37;
constexpr int kLastTask = 41;

// Describes a report in the words of somebody who watches the player. Returns nothing for reports about screens,
// balances or the technical steps of an ad.
std::string InWords(const Json::Node& report) {
  const std::string name = report.Text("name", "");
  const Json::Node& told = report["parameters"];
  constexpr const char* kSilent[] = {"SessionScreen",    "Session",           "Days", "TrackAd", "TrackPurchase",
                                     "CurrencyBalanceA", "Open_App_Ad_Loaded"};
  const bool isTechnical = name == "WatchAd" && told.Text("AdResult", "") != "AdRewardReceived";
  if (isTechnical || std::ranges::count(kSilent, name) > 0 || report.Text("kind", "") == "crash-log") return "";
  std::string words = name;
  for (const char* const key : {"stage", "Levelno", "Result", "Remainingmoves", "AdButton", "inappname", "taskno",
                                "Area_No", "Pop-up", "Download"}) {
    if (told.Has(key)) words += Concat(" ", told.Text(key, ""));
  }
  for (const char* const step :
       {"Task_Interaction_Start", "Start", "Complete", "Area_complete", "Event_Start", "Event_Complete"}) {
    if (told.Has(step)) words += Concat(" ", step);
  }
  return words;
}

std::vector<std::string> Diary(const DataFolder& data) {
  std::vector<std::string> diary;
  std::ifstream journal(data.Path() / LocalTelemetry::kJournal);
  for (std::string line; std::getline(journal, line);) {
    const std::string words = InWords(Json::Parse(line));
    if (!words.empty()) diary.push_back(words);
  }
  return diary;
}

void ComeHome(Game& game, DateTime utc) {
  StandIns::AnswerAlways("Ads.Show", "earn");
  StandIns::AnswerAlways("Purchases.Buy", "buy");
  EventPlay::Arrive(game, "CarRaceEvent", utc);
}

void JoinTheRace(Game& game) {
  game.Tap("CarRaceInfoPopup/start");
  game.UntilPopup("CarRacePlayAreaPopup");
  RaceAndDuel::PaceRacers({9000, 9000, 9000, 9000});
  game.Advance(1);
  game.Back();
  game.Advance(1);
}

// Ends the game while the moves that are left turn into power-ups.
void WinWithThreeMovesLeftAndLeave(Game& game) {
  EventPlay::EnterLevel(game);
  const int level = game.Prefs().GetInt("Level");
  Match3LimitsDataManager::Instance->SetMovesLeft(3);
  AutoPlay::Win(game);
  game.Until("the win counts", [&] { return game.Prefs().GetInt("Level") > level; });
  game.Advance(1);
  game.Kill();
}

void GiveUpAndTryAgain(Game& game) {
  EventPlay::EnterLevel(game);
  LevelRoad::RunOutOfMoves(game);
  while (game.IsPopupOpen("OutOfMovePopUp")) {
    game.Tap("OutOfMovePopUp/close");
    game.Advance(1);
  }
  game.Tap("LevelEnterPopup/retry");
  game.Tap("offer/close");
  LevelRoad::UntilPlaying(game);
  EventPlay::WinAndGoHome(game);
}

void WinWithTheMovesOfAnAd(Game& game) {
  EventPlay::EnterLevel(game);
  LevelRoad::RunOutOfMoves(game);
  game.TapText("Watch");
  game.Tap("collect");
  LevelRoad::UntilPlaying(game);
  EventPlay::WinAndGoHome(game);
}

void BuyLives(Game& game) {
  game.Open("LivesPopup");
  game.Advance(1);
  game.Tap("pack/buy");
  game.Advance(2);
  game.Back();
  game.Advance(1);
}

TEST(Reports, MatchWhatThePlayerDid) {
  DataFolder data = Player().Level(kFirstLevel).Stars(9).Coins(100).WithAds();
  data.Prepare([] { Story::StartAt(kLastTask); });
  Play({.data = data}, [](Game& game) {
    ComeHome(game, InMarch(1));
    JoinTheRace(game);
    GiveUpAndTryAgain(game);
    BuyLives(game);
    WinWithTheMovesOfAnAd(game);
    EventPlay::WinLevel(game);
    WinWithThreeMovesLeftAndLeave(game);
  });
  Play({.data = data}, [](Game& game) {
    ComeHome(game, InMarch(2));
    EventPlay::CollectReward(game);  // for the level that was left at once
    while (game.Prefs().GetInt("Level") <= kLastLevel) EventPlay::WinLevel(game);
    Story::Pay(game, kLastTask);
    Story::WatchScenes(game);
    Story::ClaimChest(game);
    game.Tap("TasksPopup/close");
    game.Background(4 * 86400);
    game.Open("CarRacePlayAreaPopup");
    game.Advance(1);
    game.Kill();
  });
  std::vector<std::string> watched{"Cook Pass Event_Start", "Car Race Event_Start",
                                   // Level 28 is lost, and won at the second try.
                                   "Started Level_0028", "FirstAttempLevelA 28 0", "Failed Level_0028",
                                   "LevelFailA 28 False0 0", "Started Level_0028", "Completed Level_0028",
                                   "FirstAttempLevelA 28 Win 0", "LevelWinA 28 True0 0", "InapppurchaseA pack.lives",
                                   // Level 29 is won with the moves from an ad.
                                   "Started Level_0029", "FirstAttempLevelA 29 0", "WatchAd R_OutOfMove",
                                   "Completed Level_0029", "LevelWinA 29 True1 0"};
  for (int level = 30; level <= kLastLevel; ++level) {
    if (level == 32) watched.push_back("Endless Treasure Event_Start");
    for (const char* const line :
         {"Started Level_00{0}", "Completed Level_00{0}", "FirstAttempLevelA {0} Win {1}", "LevelWinA {0} True0 {1}"}) {
      watched.push_back(Format(line, level, level == kLeftLevel ? 3 : 0));
    }
    if (level == 30) watched.push_back("LevelWin_30");
  }
  for (const char* const line :
       {"Task C03_T0041 3 Task_Interaction_Start", "Task C03_T0041 3 Start", "Task C03_T0041 3 Complete",
        "Task 4 Area_complete", "Download Open", "Download Close Complete", "Car Race Event_Complete",
        "Endless Treasure Event_Complete"}) {
    watched.push_back(line);
  }
  EXPECT_EQ(Diary(data), watched);
}

TEST(Reports, AMilestoneThatIsWonBeforeTheCloudHasStartedIsNeverTold) {
  const DataFolder data = Player().Level(10);
  Play({.data = data}, [](Game& game) {
    game.Cloud().FailNext("Start", std::numeric_limits<int>::max());
    LevelRoad::GoHome(game);
    EventPlay::WinLevel(game);
  });
  Play({.data = data}, [](Game& game) { LevelRoad::GoHome(game); });
  EXPECT_EQ(std::ranges::count(Diary(data), "LevelWin_10"), 0);
}

}  // namespace
