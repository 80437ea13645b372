#include <gmock/gmock.h>

#include "engine/cloud/FakeCloud.h"
#include "engine/device/System.h"
#include "engine/web/FakeWeb.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/SwapType.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/eventdata/EventFileManager.h"
#include "game/liveops/hunts/WeaklyChallengesController.h"
#include "tests/driver/EventPlay.h"
#include "tests/game/liveops/Calendar.h"

namespace {

constexpr char kHuntScreen[] = "DailyHuntPopUp";
constexpr char kHuntCount[] = "WeaklyHuntCurrentProgress";

int HuntStock(RewardableItemEnum kind) { return DataStoreManager::GetAmount(kind); }

void OpenHunt(Game& game) {
  game.Tap("huntButton/face");
  game.UntilPopup(kHuntScreen);
  game.Advance(0.6);
}

TEST(WeeklyHunts, AHuntIsPlayedPaidOnceAndFollowedByTheNext) {
  const DataFolder data = Player().Level(26);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "DailyHuntEvent", InMarch(3));
    OpenHunt(game);
    EXPECT_TRUE(game.Shows("Set off 15 bombs today"));
    game.Tap("DailyHuntPopUp/info");
    game.UntilShows("Match five in an L");
    EXPECT_TRUE(game.Find("dates/start"));
    EXPECT_FALSE(game.Find("dates/until")) << "it is over on the day on which it begins";
    game.Advance(1);
    game.Back();
    game.Advance(0.5);
    game.Tap("DailyHuntPopUp/claim");
    game.UntilPopup("LevelEnterPopup");
    EventPlay::WinLevel(game, [] {
      for (int bomb = 0; bomb < 17; ++bomb) BoardEventsPort::Get().SwapCallback(SwapType::Rocket_Bomb);
    });
    game.Advance(1);
    EXPECT_TRUE(game.Find("huntButton/mark"));
    OpenHunt(game);
    EXPECT_TRUE(game.Shows("15/15"));
    game.Prefs().Set("stock before", HuntStock(RewardableItemEnum::BombAndRocket));
    game.Tap("DailyHuntPopUp/close");
    game.Advance(0.2);
    EXPECT_TRUE(game.IsPopupOpen(kHuntScreen));
    EXPECT_EQ(std::ranges::count(game.Cloud().Reported(), "Weekly Challenge", &TelemetryEntry::name), 3);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "DailyHuntEvent", InMarch(3, 23, 59));
    EXPECT_TRUE(game.Find("huntButton/done"));
    OpenHunt(game);
    game.Tap("DailyHuntPopUp/claimed");
    game.UntilShows("You already have today's reward. Come back tomorrow!");
    game.UntilShows("Save 40 moves today", 130);
    EXPECT_EQ(game.Text("DailyHuntPopUp/day3/name"), "Wed") << "the window stood open past midnight";
    EXPECT_EQ(HuntStock(RewardableItemEnum::BombAndRocket), game.Prefs().GetInt("stock before") + 1);
    game.Back();
    game.Advance(62);
    EXPECT_THAT(game.Text("huntButton/left"), testing::StartsWith("23h"));
  });
}

TEST(WeeklyHunts, FullHuntIsPaidBeforeTheNextDayCounts) {
  Play({.data = Player().Level(26).Coins(0)}, [](Game& game) {
    EventPlay::Arrive(game, "DailyHuntEvent", InMarch(1));
    const auto liveUntil = [&](DateTime moment, int progress) {
      game.Prefs().Set(kHuntCount, progress);
      game.SetUtc(moment);
      return DailyHunt::Progress();
    };
    EXPECT_EQ(liveUntil(InMarch(2), 14), 0);
    EXPECT_EQ(liveUntil(InMarch(7), 4), 0);
    EXPECT_EQ(HuntStock(RewardableItemEnum::Coin), 0);

    // Sunday's hunt is full. It is paid on Monday by the first piece that counts, and the hunts of the other week
    // begin.
    game.Prefs().Set(kHuntCount, 2);
    game.SetUtc(InMarch(8));
    InGameEventsHandler::Instance->SingleBoosterUseCall(DropItemType::Propeller);
    InGameEventsHandler::Instance->DailyHunt.CollectScore();
    OpenHunt(game);
    EXPECT_TRUE(game.Shows("1/20"));
    EXPECT_EQ(HuntStock(RewardableItemEnum::Coin), 150);
    EXPECT_EQ(game.Prefs().GetInt("DailyHuntOddEventKey"), 1);

    game.Prefs().Set(kHuntCount, 20);
    game.Tap("DailyHuntPopUp/claim");
    EXPECT_EQ(liveUntil(InMarch(8).AddMonths(1), 20), 0);
    EXPECT_FALSE(DailyHunt::IsGiftCollected());
    EXPECT_EQ(HuntStock(RewardableItemEnum::Coin), 180);
  });
}

TEST(WeeklyHunts, SpareMovesCountOnceAsTheEndingBegins) {
  Play({.data = Player().Level(26)}, [](Game& game) {
    EventPlay::Arrive(game, "DailyHuntEvent", InMarch(4, 23, 50));
    EventPlay::EnterLevel(game);
    const int moves = Match3LimitsDataManager::Instance->GetRemainingMoves();
    EXPECT_GT(moves, 3);
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Until("they count", [&] { return game.Prefs().GetInt(kHuntCount) > 0; });
    EXPECT_EQ(game.Prefs().GetInt(kHuntCount), moves);
    game.UntilPopup("LevelSuccessPopup", 60);
    EXPECT_EQ(game.Prefs().GetInt(kHuntCount), moves);
  });
}

TEST(WeeklyHunts, StarCountsAfterAKillDuringTheEnding) {
  const DataFolder data = Player().Level(26);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "DailyHuntEvent", InMarch(6));
    EventPlay::EnterLevel(game);
    Match3GameplayStateManager::Instance->CompleteLevel();
    game.Step();
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(6));
    GameSteps::GoHome(game);
    game.Advance(1);
    EXPECT_EQ(game.Prefs().GetInt(kHuntCount), 1);
  });
}

TEST(WeeklyHunts, AServedHuntIsShownAndPaid) {
  Play({.data = Player().Level(26).Coins(0)}, [](Game& game) {
    game.Web().ServeText(Strings::Replace(EventFileManager::ServerUrl(), "{0}/{1}", "a/AllEventRewardFile"),
                         R"([{"SheetName":"WeeklyHunt_1","Data":[
      {"dataIndex":0,"huntType":"Streak","targetAmount":1,"rewardTypeKey":"Coin","rewardAmount":77}]}])");
    EventPlay::Arrive(game, "DailyHuntEvent", InMarch(2));
    game.Prefs().Set(kHuntCount, 1);
    OpenHunt(game);
    EXPECT_TRUE(game.Shows("77"));
    game.TapText("Claim");
    EXPECT_EQ(HuntStock(RewardableItemEnum::Coin), 77);
  });
}

TEST(WeeklyHunts, ALockedHuntHasNoButtonAndPaysNothing) {
  Play({.data = Player().Level(25).Coins(0)}, [](Game& game) {
    EventPlay::Arrive(game, "DailyHuntEvent", InMarch(2));
    EXPECT_FALSE(game.Find("huntButton/face"));
    game.Prefs().Set(kHuntCount, 9);
    game.SetUtc(InMarch(3));
    EXPECT_EQ(DailyHunt::Progress(), 0);
    EXPECT_EQ(HuntStock(RewardableItemEnum::Coin), 0);
  });
}

TEST(WeeklyHunts, TheDaysFirstMinuteShowsLessThanADayAndADeveloperMayBeginItAnew) {
  Play({.data = Player().Level(26)}, [](Game& game) {
    EventPlay::Arrive(game, "DailyHuntEvent", InMarch(3, 0, 0));
    EXPECT_EQ(game.Text("huntButton/left"), "23h 59m");
    OpenHunt(game);
    game.Prefs().Set(kHuntCount, 15);
    game.Tap("DailyHuntPopUp/claim");
    ASSERT_TRUE(game.Find("DailyHuntPopUp/claimed"));
    System::SetDevelopmentBuild(true);
    WeaklyChallengesController::instance->TestReset();
    EXPECT_TRUE(game.Shows("0/15"));
    EXPECT_FALSE(game.Find("DailyHuntPopUp/claimed"));
  });
}

}  // namespace
