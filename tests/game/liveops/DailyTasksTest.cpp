#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/daily/WelcomeBackManager.h"
#include "game/liveops/dailytasks/AchivementButtonTemplate.h"
#include "game/liveops/dailytasks/DailyTaskDataHandler.h"
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/dailytasks/DailyTaskMaster.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"
#include "game/liveops/feed/NewsFeedPopupController.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/ports/TaskGoalsPort.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/game/liveops/Calendar.h"
#include "tools/driver/Cutscenes.h"
#include "tools/driver/Script.h"
#include "tools/driver/Story.h"

namespace {

using IncreaseDailyTaskProgress::CanClaimReward;
using IncreaseDailyTaskProgress::DailyTaskProgress;

constexpr char kRedProgress[] = "DailyTaskPrefix1RedCandy";

// The data of a player who was given these three tasks on the 1st of March.
DataFolder WithTasks(Player player, std::string first, std::string second, std::string third) {
  return player.With(DailyTaskDraw::kDateKey, std::string("2027-03-01"))
      .With("RefreshMeCoins", std::string("RefreshMeCoins"))
      .With("LoadPrefab0", first)
      .With("LoadPrefab1", second)
      .With("LoadPrefab2", third);
}

void ComeHome(Game& game, DateTime when = InMarch(1)) {
  game.SetUtc(when);
  GameSteps::GoHome(game);
}

void OpenTaskBoard(Game& game) {
  game.Tap("hud/profile");
  game.Advance(1);
  game.Tap("dailyTasks");
  game.UntilPopup("DailyTaskMaster");
  game.Advance(1);
}

std::vector<int> TodaysIds() {
  std::vector<int> ids;
  for (const DailyTaskTemplate* const task : DailyTaskDraw::TodaysTasks()) ids.push_back(task->TaskData.TaskID);
  return ids;
}

std::vector<DailyTaskGroup> TodaysGroups() {
  std::vector<DailyTaskGroup> groups;
  for (const DailyTaskTemplate* const task : DailyTaskDraw::TodaysTasks()) groups.push_back(task->group);
  return groups;
}

TEST(DailyTasks, EveryPossibleTaskIsDrawnAndNoImpossibleOne) {
  for (const bool hasStoryAndVideos : {true, false}) {
    const Player player = Player().Level(20);
    Play({.data = hasStoryAndVideos ? Player(player).WithAds() : player}, [&](Game& game) {
      if (!hasStoryAndVideos) Story::StartAt(1000);
      ComeHome(game);
      std::set<std::string> drawn;
      for (int swap = 0; swap < 300; ++swap) {
        drawn.insert(DailyTaskDraw::Replace(swap % DailyTaskDraw::kSlots)->name);
        ASSERT_THAT(TodaysGroups(),
                    testing::ElementsAre(DailyTaskGroup::Candies, DailyTaskGroup::Boosters, DailyTaskGroup::Others));
      }
      EXPECT_EQ(drawn.contains("ManorTasks"), hasStoryAndVideos);
      EXPECT_EQ(drawn.contains("Videos"), hasStoryAndVideos);
      EXPECT_EQ(drawn.size() + (hasStoryAndVideos ? 0 : 2),
                DailyTaskDataHandler::Instance->achievementTemplates.size());

      // A player with an account gets the same tasks on all devices. Without an account, every draw is random.
      for (const char* const player : {"57", ""}) {
        SPrefs::SetString(DBKeys::UserUniqueIDForDataSave, player);
        std::set<std::vector<int>> draws;
        for (int device = 0; device < 9; ++device) {
          SPrefs::DeleteKey(DailyTaskDraw::kDateKey);
          DailyTaskDraw::CheckForTodaysTasks();
          draws.insert(TodaysIds());
        }
        EXPECT_EQ(draws.size() == 1, *player != 0);
      }
    });
  }
}

TEST(DailyTasks, NoLevelTasksAreDrawnAfterTheLastLevel) {
  for (const bool hasVideos : {false, true}) {
    const Player player = Player().Level(LevelBeyondTheLast()).Coins(500);
    Play({.data = hasVideos ? Player(player).WithAds() : player}, [&](Game& game) {
      Story::StartAt(1000);
      ComeHome(game);
      ASSERT_THAT(TodaysGroups(), testing::ElementsAre(DailyTaskGroup::Others));
      const std::string drawn = DailyTaskDraw::TodaysTasks().front()->name;
      OpenTaskBoard(game);
      ASSERT_TRUE(game.Find(drawn));
      EXPECT_EQ(game.Find(drawn + "/swapForCoins") != nullptr, hasVideos) << "there is no other";
      if (!hasVideos) return;
      game.Tap(drawn + "/swapForCoins");
      game.Advance(3);
      EXPECT_TRUE(game.Find(drawn == "Coins" ? "Videos" : "Coins"));
      EXPECT_FALSE(game.Find(drawn));
    });
  }
}

TEST(DailyTasks, OneOfEachGroupIsDrawnAndStaysForItsDateOnly) {
  const DataFolder data = Player().Level(20);
  Play({.data = data}, [](Game& game) {
    ComeHome(game);
    const std::vector<int> ids = TodaysIds();
    ASSERT_EQ(ids.size(), 3u) << "also before the board has been opened";
    OpenTaskBoard(game);
    EXPECT_EQ(TodaysIds(), ids);
    EXPECT_EQ(game.Prefs().GetText("DayStringForDailyTask"), "1");
    game.Prefs().Set("drawn", Concat(ids[0], ids[1], ids[2]));
    game.Prefs().Set("DailyTaskPrefix7CompleteLevelsClaimed", std::string("Claimed"));
  });
  Play({.data = data, .seed = 5}, [](Game& game) {
    ComeHome(game, InMarch(1, 13, 59, 0));
    OpenTaskBoard(game);
    game.Background(180);
    game.Advance(1);
    const std::vector<int> ids = TodaysIds();
    EXPECT_EQ(game.Prefs().GetText("drawn"), Concat(ids.at(0), ids.at(1), ids.at(2)));
    EXPECT_TRUE(game.Prefs().Has("DailyTaskPrefix7CompleteLevelsClaimed"));
  });
  Play({.data = data}, [](Game& game) {
    WelcomeBackManager::IsOpenOnce = true;
    // Forget last month's season pass. Otherwise it would open, to show what it has paid.
    game.Prefs().Set("SeasonPassActiveID", "");
    ComeHome(game, InMarch(1) + TimeSpan::FromDays(31));
    OpenTaskBoard(game);
    EXPECT_FALSE(game.Prefs().Has("DailyTaskPrefix7CompleteLevelsClaimed"));
  });
}

TEST(DailyTasks, ALevelCountsBeforeTheBoardHasBeenOpened) {
  Play({.data = WithTasks(Player().Level(20), "RedCandies", "Mallets", "Levels")}, [](Game& game) {
    ComeHome(game);
    GameSteps::EnterLevel(game, 20);
    LevelRoad::UntilPlaying(game);
    for (int move = 0; move < 12 && !game.Prefs().Has(kRedProgress); ++move) {
      Script::Run(game, "move");
      Script::Run(game, "wait board");
    }
    EXPECT_GT(game.Prefs().GetInt(kRedProgress), 0);
    LevelRoad::Win(game);
    game.Until("the win is counted", [&] { return game.Prefs().GetInt("DailyTaskPrefix7CompleteLevels") == 1; }, 60);
  });
}

TEST(DailyTasks, EachSubTaskStopsAtItsOwnTarget) {
  Play({.data = WithTasks(Player().Level(20), "RedCandies", "Mallets", "Coins")}, [](Game& game) {
    ComeHome(game);
    GameDelegates::Raise_OnCoinsUsed(498);
    EXPECT_FALSE(CanClaimReward());
    GameDelegates::Raise_OnCoinsUsed(5);
    EXPECT_EQ(game.Prefs().GetInt("DailyTaskPrefix8Coin"), 500);
    EXPECT_TRUE(CanClaimReward());

    using enum DailyTaskType;
    IncreaseDailyTaskProgress::FillActiveTasks(
        {40, {}, {{MapTasks, 1}, {WatchAds, 2}, {CompleteLevelsWithoutFail, 9}}});
    for (int i = 0; i < 3; ++i) {
      TaskGoalsPort::Get().CountMapTask();
      TaskGoalsPort::Get().CountWatchedAd();
    }
    for (const bool isFirstTry : {true, false, true, true, true, true, true})
      BridgeSignals::OnLevelWon.Raise(isFirstTry);
    EXPECT_EQ(game.Prefs().GetInt("DailyTaskPrefix40MapTasks"), 1);
    EXPECT_EQ(game.Prefs().GetInt("DailyTaskPrefix40WatchAds"), 2);
    EXPECT_EQ(game.Prefs().GetInt("DailyTaskPrefix40CompleteLevelsWithoutFail"), 1);

    game.Prefs().Set("Level", 19);
    DailyTaskProgress(RedCandy, 1);
    EXPECT_FALSE(game.Prefs().Has(kRedProgress));
    game.SetUtc(InMarch(2));
    EXPECT_FALSE(CanClaimReward());
  });
}

TEST(DailyTasks, ClosingPaysEveryCompleteTaskOnce) {
  const DataFolder data = WithTasks(Player().Level(20).Coins(0), "RedCandies", "Mallets", "Levels");
  Play({.data = data}, [](Game& game) {
    ComeHome(game);
    DailyTaskProgress(DailyTaskType::RedCandy, 200);
    DailyTaskProgress(DailyTaskType::Mallet, 2);
    OpenTaskBoard(game);
    DailyTaskProgress(DailyTaskType::RedCandy, 1);
    EXPECT_TRUE(CanClaimReward());
    game.Back();
    game.Step(2);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 80);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    ComeHome(game);
    EXPECT_FALSE(CanClaimReward());
    SPrefs::DeleteKey(DailyTaskDraw::kCoinRefreshKey);
    OpenTaskBoard(game);
    EXPECT_FALSE(game.Find("Levels/swapForAd")) << "a device without ads offers a video";
    EXPECT_EQ(game.Text("RedCandies/claim/label"), "Claimed");
    DailyTaskProgress(DailyTaskType::CompleteLevels, 5);
    game.Tap("Levels/claim");
    game.Tap("DailyTaskMaster/close");
    game.Advance(1);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 160);
    OpenTaskBoard(game);
  });
}

TEST(DailyTasks, OneSwapADayIsForCoinsAndTheOthersForAds) {
  static constexpr int kPrice = AchivementButtonTemplate::kSwapPrice;
  const DataFolder data = WithTasks(Player().Level(20).Coins(kPrice - 1).WithAds(), "RedCandies", "Mallets", "Videos");
  Play({.data = data}, [](Game& game) {
    ComeHome(game);
    OpenTaskBoard(game);
    game.Tap("Mallets/swapForCoins");
    game.UntilPopup("NotEnoughCoinPopUp");
    game.Tap("NotEnoughCoinPopUp/yes");
    game.Advance(1);
    EXPECT_EQ(TodaysIds(), (std::vector{1, 4, 9}));

    game.Prefs().Set("CoinsStorage", kPrice);
    const Vec2 button = game.PointOf("Mallets/swapForCoins");
    game.TapAt(button);
    game.TapAt(button);
    game.Advance(3);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 0);
    EXPECT_NE(TodaysIds().at(1), 4);
    EXPECT_FALSE(game.Shows("Use the mallet 2 times"));

    GameUtilities::LoadRewardedAd(WatchAdTypes::DailyTaskButton);
    game.Until("an ad is ready", GameUtilities::IsRewardedVideoAdReady);
    StandIns::AnswerAlways("Ads.Show", "earn");
    game.Tap("RedCandies/swapForAd");
    game.Until("the task is swapped", [] { return TodaysIds().at(0) != 1; }, 60);
    game.Advance(1);
    EXPECT_EQ(game.Prefs().GetInt("DailyTaskPrefix9WatchAds"), 1);

    // Midnight passes while the player watches a video to swap a task. There are new tasks then, so the player gets the
    // price of a swap instead.
    game.SetUtc(InMarch(1, 23, 55));
    GameUtilities::LoadRewardedAd(WatchAdTypes::DailyTaskButton);
    game.Until("an ad is ready", GameUtilities::IsRewardedVideoAdReady);
    StandIns::AnswerAlways("Ads.Show", "");
    game.Tap("Videos/swapForAd");
    game.Background(600);
    game.UntilShows("Reward earned!");
    game.Tap("edges/close");
    game.Until("he has what a swap costs", [&] { return game.Prefs().GetInt("CoinsStorage") == kPrice; });
    game.Advance(3);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), kPrice);
    EXPECT_EQ(game.Prefs().GetText("DayStringForDailyTask"), "2");
  });
}

TEST(DailyTasks, ABoughtMalletCountsItsPriceAndItsBlow) {
  const DataFolder data = WithTasks(Player().Level(30).Coins(9000).Boosters(Match3BoosterType::Mallet, 0), "RedCandies",
                                    "Mallets", "Coins");
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(1));
    LevelRoad::GoHome(game);
    DataStoreManager::SetAmount(Match3BoosterType::Mallet, -DataStoreManager::GetAmount(Match3BoosterType::Mallet));
    GameSteps::EnterLevel(game, 30);
    LevelRoad::UntilPlaying(game);
    game.Tap("Tools/mallet");
    game.Tap("BoosterPurchasePopup/buy");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(game.Prefs().GetInt("DailyTaskPrefix8Coin"), 500);
    game.Advance(1.5);
    game.Tap("Tools/mallet");
    game.Advance(1);
    game.TapAt(GameSteps::PointOf({4, 4}).value());
    game.Advance(3);
    EXPECT_EQ(game.Prefs().GetInt("DailyTaskPrefix4Mallet"), 1);
    EXPECT_EQ(game.Prefs().GetText("ProgressDictKey"),
              Concat(R"({"SPEND_COINS":)", BoosterInfoData::Get().BoosterPrice(Match3BoosterType::Mallet),
                     R"(,"USE_HAMMER_BOOSTERS":1})"));
  });
}

TEST(DailyTasks, ATaskOfTheStoryCountsOnce) {
  Play({.data = WithTasks(Player().Level(20).Stars(5), "RedCandies", "Mallets", "ManorTasks")}, [](Game& game) {
    ComeHome(game);
    Story::OpenList(game);
    Story::Pay(game, 1);
    game.Until("its scene begins", &Cutscenes::IsRunning);
    Cutscenes::Watch(game);
    game.Advance(1);
    EXPECT_EQ(game.Prefs().GetInt("DailyTaskPrefix10MapTasks"), 1);
  });
}

TEST(DailyTasks, MidnightOnTheOpenBoardPaysWhatIsEarnedAndDrawsAnew) {
  Play({.data = WithTasks(Player().Level(20).Coins(0), "RedCandies", "Mallets", "Levels")}, [](Game& game) {
    ComeHome(game, InMarch(1, 23, 59, 30));
    int finishedDays = 0;
    Tracked listener;
    GameDelegates::onGameEventWonFinish.Add(&listener, [&] { ++finishedDays; });
    DailyTaskProgress(DailyTaskType::RedCandy, 200);
    DailyTaskProgress(DailyTaskType::Mallet, 2);
    DailyTaskProgress(DailyTaskType::CompleteLevels, 5);
    OpenTaskBoard(game);
    game.Tap("Mallets/claim");
    EXPECT_EQ(finishedDays, 0);
    const Vec2 claim = game.Reach("Levels/claim");
    game.Until("the new day's are drawn", [&] { return game.Prefs().GetText("DayStringForDailyTask") == "2"; }, 100);
    // A late press where the claim button was must not swap one of the new tasks for coins.
    game.Advance(0.5);
    game.TapAt(claim);
    game.Advance(2);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 160);
    EXPECT_EQ(finishedDays, 1);
    EXPECT_TRUE(game.Text("countdown/time").starts_with("New tasks in 23h"));
    EXPECT_FALSE(game.Shows("Claimed") || CanClaimReward());
  });
}

TEST(DailyTasks, TheInboxEntriesKnowOfNewTasksAndOfAReachedTier) {
  Play({.data = Player().Level(25).With("ProgressDictKey", std::string(R"({"COMPLETE_LEVELS":10})"))}, [](Game& game) {
    game.SetUtc(InMarch(1));
    GameSteps::GoHome(game);
    game.UntilPopup("NotificationAllowPopup");
    game.Advance(1);
    game.Back();
    game.Advance(1);
    const auto hasClaim = [](AllEvents event) {
      const NewsFeedEventBtnState* const entry = NewsFeedPopupController::instance->GetBtnScript(event);
      return entry && entry->HasClaimAvailable();
    };
    EXPECT_TRUE(hasClaim(AllEvents::Achievements));
    OpenTaskBoard(game);
    EXPECT_FALSE(hasClaim(AllEvents::Daily_Quest));
    game.SetUtc(InMarch(2));
    EXPECT_TRUE(hasClaim(AllEvents::Daily_Quest));
  });
}

TEST(DailyTasks, BelowItsLevelTheBoardIsLockedAndDrawsNothing) {
  Play({.data = Player().Level(19)}, [](Game& game) {
    ComeHome(game);
    PopupManager::Instance->Show<DailyTaskMaster>({.IsInScene = true});
    game.Advance(1);
    EXPECT_EQ(game.Text("locked/when"), "Opens at level 20");
    EXPECT_FALSE(game.Prefs().Has("LoadPrefab0"));
  });
}

}  // namespace
