#include <gmock/gmock.h>

#include "engine/cloud/FakeCloud.h"
#include "engine/device/StandIns.h"
#include "engine/files/UserFiles.h"
#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/core/items/PUType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/services/analytics/events/AdSteps.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/FirebaseTestEventController.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/TestDocEntryLevelDoc.h"
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"
#include "game/services/analytics/reports/UserSessionEvents.h"
#include "game/services/analytics/reports/ValueBuckets.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tests/driver/Prizes.h"
#include "tools/driver/Script.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

std::vector<TelemetryEntry> Sent(Game& game, std::string_view name) {
  std::vector<TelemetryEntry> entries = game.Cloud().Reported();
  std::erase_if(entries, [&](const TelemetryEntry& entry) { return entry.name != name; });
  return entries;
}

// Returns the values of these keys, with "-" for a missing one.
std::string Values(const TelemetryEntry& entry, std::initializer_list<const char*> keys) {
  std::vector<std::string> values;
  for (const char* const key : keys) values.push_back(entry[key].Text("-"));
  return Strings::Join(values, " ");
}

TEST(Analytics, AWinAfterTwoExtraChancesIsReportedAndTheNextLevelStartsFromZero) {
  Play({.data = Player().Level(7).Coins(9000)}, [](Game& game) {
    LevelRoad::GoHome(game);
    LevelRoad::OpenDoor(game);
    game.Tap("LevelEnterPopup/play");
    LevelRoad::UntilPlaying(game);
    {
      LevelRoad::Ads ads;
      LevelRoad::RunOutOfMoves(game);
      game.TapText("Watch");
      game.Tap("collect");
      LevelRoad::UntilPlaying(game);
    }
    LevelRoad::RunOutOfMoves(game);
    game.Tap("OutOfMovePopUp/playOn");
    LevelRoad::UntilPlaying(game);
    LevelRoad::Win(game);
    game.Advance(1);

    EXPECT_EQ(
        Values(Sent(game, "LevelWinA").at(0), {"Levelno", "Result", "SecondChanceCoin", "SecondChanceWatchAd",
                                               "totalFailcount", "SecondRemainingMoves", "IsFailedEvenAfter3Chance"}),
        "7 True2 1 1 2 5 -");
    EXPECT_EQ(Values(Sent(game, "Completed").at(0), {"area", "stage"}), "ProgressionA Level_0007");
    const int price = Prizes::PriceOfMoves(0);
    EXPECT_EQ(Values(Sent(game, "CurrencyBalanceA").at(0), {"coin spend", "coin_Balance"}),
              Concat(price, " ", 9000 - price));
    EXPECT_THAT(Script::Run(game, "events LevelWinA").printed, HasSubstr(R"("Result":"True2")"));

    GameSteps::EnterLevel(game, 8);
    LevelRoad::UntilPlaying(game);
    LevelRoad::Win(game);
    EXPECT_EQ(Sent(game, "LevelWinA").at(1)["Result"], "True0");
    EXPECT_EQ(Sent(game, "CurrencyBalanceA").at(1)["coin spend"], "0");
  });
}

TEST(Analytics, AStoreButtonReportsItsClicksItsFailureAndItsPurchase) {
  Play({.data = Player().Level(12).Lives(2)}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Open("LivesPopup");
    game.Advance(1);
    StandIns::AnswerNext("Purchases.Buy", "decline");
    game.Tap("pack/buy");
    game.Tap("ShopPurchaseFailedPopUp/yes");
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("pack/buy");
    game.Advance(1);

    std::vector<std::string> steps;
    for (const TelemetryEntry& entry : Sent(game, "Days")) {
      if (entry["inappname"].Text() != "")
        steps.push_back(Values(entry, {"inappclick", "inappclose", "inapppurchased"}));
    }
    EXPECT_THAT(steps, ElementsAre("1 - -", "- 1 -", "1 - -", "- - 1"));
    EXPECT_EQ(Values(Sent(game, "InapppurchaseA").at(0), {"LevelNo", "inappname"}), "12 pack.lives");
    EXPECT_EQ(Sent(game, "TrackPurchase").size(), 1u);
    EXPECT_THAT(game.Prefs().GetText("LCBB_"), HasSubstr(R"("IapPurchased":1)"));
    EXPECT_THAT(game.Prefs().GetText("AC_"), HasSubstr(R"("Buy":[{"Id":"pack.lives","Count":1}])"));
  });
}

TEST(Analytics, SessionsCountWithinADayAndADayIsADayOfPlay) {
  const DataFolder data = Player();
  const std::pair<double, const char*> starts[] = {{0, "D1_S1"}, {60, "D1_S2"}, {60, "D1_S3"}, {5 * 86400, "D2_S1"}};
  for (const auto& [after, id] : starts) {
    Play({.data = data, .after = after}, [&](Game& game) {
      game.Advance(1);
      EXPECT_EQ(UserSessionEvents::instance->sessionUniqueId, id);
    });
  }
}

TEST(Analytics, ASessionsSummaryCountsScreensAndLeavesOutTheAdsOwnPause) {
  Play({.data = Player()}, [](Game& game) {
    game.Advance(1);
    UserSessionEvents& session = *UserSessionEvents::instance;
    for (const char* const screen : {"Shop", "Lives", "Shop"}) session.LogScreen(screen);
    game.Background(5);
    game.Background(30);
    session.IncrementAdCount("rewarded");
    session.OnQuit();
    const TelemetryEntry summary = Sent(game, "Session").at(0);
    EXPECT_THAT(summary["Screen_Name_path"].Text(), testing::EndsWith("Shop->Lives"));
    EXPECT_THAT(summary["Screen_Name_No"].Text(), testing::EndsWith("2->1"));
    EXPECT_THAT(summary["Session_Pause_No"].Text(), testing::MatchesRegex("[0-9]{2}:[0-9]{2} [AP]M"));
    EXPECT_EQ(Values(summary, {"Session_Pause", "Reward_Watch_count", "UserID"}), "1 1 Device");

    session.StopEvent = true;
    session.OnQuit();
    EXPECT_EQ(Sent(game, "Session").size(), 1u);
  });
}

TEST(Analytics, ClosingTheGameSendsASummaryThatCountsNothingOfEarlierSessions) {
  for (const DataFolder& data : {DataFolder(), DataFolder(Player().Level(7))}) {
    Play({.data = data}, [](Game& game) { game.Advance(3); });
    Play({.data = data}, [](Game& game) {
      EXPECT_THAT(Script::Run(game, "events Session").printed,
                  testing::AllOf(HasSubstr(R"("SessionLevels":"0")"), HasSubstr(R"("SessionQuests":"0")")));
    });
  }
}

TEST(Analytics, ALevelsRecordKeepsItsFailsOverTriesAndGoesWhenItIsHandedOver) {
  Play({.data = Player().Level(9)}, [](Game& game) {
    game.Step();
    const auto play = [](int level) {
      FirebaseTestDocFormats::SaveCurrentLevelStructure();
      FirebaseTestDocFormats::InitLevelStructureOf(level);
      TestDocEntryLevelDoc::AddEntryForLevelFailCount(1);
      TestDocEntryLevelDoc::AddEntryForUsedSecondChance(1);
    };
    for (const int level : {8, 9, 9}) play(level);
    EXPECT_EQ(std::pair(TestDocEntryLevelDoc::Record().FC, TestDocEntryLevelDoc::Record().Usc), std::pair(2, 1));
    FirebaseTestEventController::Instance->WriteLevelData();
    EXPECT_TRUE(game.Prefs().Has("LVLKey_8"));
    game.Prefs().Set("UserUniqueIDForDataSave", "57");
    FirebaseTestEventController::Instance->WriteLevelData();
    play(10);
    EXPECT_FALSE(game.Prefs().Has("LVLKey_8") || game.Prefs().Has("LVLKey_9"));
  });
}

TEST(Analytics, NumbersArePaddedAndNeverCut) {
  Play({.data = Player()}, [](Game& game) {
    game.Step();
    using Reports = FirebaseAnalyticsEntryFile;
    EXPECT_EQ(Reports::GetIntValueInNumber(-7, 3), "-007");
    EXPECT_EQ(Reports::GetFormattedLevelValue(Reports::LevelWinFormat, 123456), "MM_LW_123456");
    EXPECT_EQ(Reports::GetFormattedBucketValue("{0}_{1}", 7, 2), "00007_002");
    ByteBrewEvents::ProgressionTileMatchLevelEvent("Failed", 12345);
    EXPECT_EQ(Values(Sent(game, "Failed").at(0), {"area", "stage"}), "Default TileMatchLevel_12345");
    EXPECT_EQ((ByteBrewWatchAds{AdType::Banner, AdResultType::AdShow, "Shop"}.ToDictionary().back().second), "B_Shop");
  });
}

TEST(Analytics, TheTileGamesCountsSurviveAKillAndStartAnewWhenTheyAreSent) {
  const DataFolder data = Player();
  Play({.data = data}, [](Game& game) {
    game.Step();
    GameDelegates::RaiseOnTileMatchBoosterChange(ITEMHELP_TYPE::SHUFFLE, -2);
    GameDelegates::RaiseOnNewTileMatchBoosterChange(PUType::Hint, -1);
    GameDelegates::RaiseOnNewTileMatchBoosterChange(PUType(9), -1);
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 50);
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -20);
    game.Step();
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    game.Step();
    for (int loss = 0; loss < 2; ++loss) GameDelegates::_tileMatchLevelFailed.Raise(4);
    GameDelegates::_tileMatchLevelWin.Raise(4);
    const auto losses = Sent(game, "TileMatchLevelFailed");
    EXPECT_EQ(Values(losses.at(0), {"TM_totalboosterused", "TM_SHUFFLE_Use", "TM_SUGGEST_Use"}), "4 2 1");
    EXPECT_EQ(Values(losses.at(1), {"TM_LevelNo", "TM_totalboosterused"}), "4 0");
    EXPECT_EQ(
        Values(Sent(game, "TileMatchLevelBalance").at(0), {"TM_LevelNo", "TM_TotalFailCount", "TM_LevelComplete"}),
        "4 2 1");
    EXPECT_EQ(Values(Sent(game, "TileMatchBalance").at(0), {"Coins_Earn", "Coins_Spend", "TM_SHUFFLE_Spend"}),
              "50 20 2");
  });
}

TEST(Analytics, PlayDataWaitsForAnIdAndKeepsToItsLimits) {
  Play({.data = Player().Level(9)}, [](Game& game) {
    game.Step();
    using enum RewardableItemEnum;
    FirebaseTestEventController& controller = *FirebaseTestEventController::Instance;
    for (int ad = 0; ad < 12; ++ad)
      TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::FreeCoins, {{Coin, 50}, {Mallet, 1}});
    EXPECT_EQ(Strings::Split(game.Prefs().GetText("AdsOfflineSavedData"), '(').size(), 2 * 10 + 1u);
    EXPECT_THAT(game.Prefs().GetText("AdsOfflineSavedData"), HasSubstr("{(Coin-50),(Mallet-1)}"));
    GameEventsDataCollect::AddEventRewardData("Spinner", {{Coin, 100}, {Star, 1}}, "a");
    GameEventsDataCollect::AddEventRewardData("Spinner", {{Coin, 50}, {Unlimited_Life, 30}}, "b");
    EXPECT_THAT(game.Prefs().GetText("All_EventDataKey"),
                testing::AllOf(HasSubstr(R"("Coins":150,"InfiniteHeartTime":30)"), HasSubstr(",a,b")));

    const auto handOver = [&](int area) {
      controller.WriteGameWatchAdsData();
      controller.WriteEventRewardData();
      controller.WriteAreaData(area);
    };
    handOver(3);
    EXPECT_THAT(game.Prefs().GetText("AC_Dict"), HasSubstr("AC_03"));
    EXPECT_THAT(game.Prefs().GetText("AllAdsOfflineSavedData"), HasSubstr("0_9"));
    EXPECT_THAT(game.Prefs().GetText("TestDocEventsDataKey"), HasSubstr("ERC_9"));

    game.Prefs().Set("UserUniqueIDForDataSave", "57");
    GameEventsDataCollect::AddEventRewardData("VIP", {{Coin, 1}});
    handOver(4);
    for (const char* const key :
         {"AC_Dict", "AllAdsOfflineSavedData", "AdsOfflineSavedData", "TestDocEventsDataKey", "All_EventDataKey"})
      EXPECT_FALSE(game.Prefs().Has(key)) << key;
  });
}

TEST(Analytics, ErrorsBecomeCrashLinesOnceTheCloudHasStartedAndTheJournalIsBounded) {
  Play({.data = Player()}, [](Game& game) {
    game.Begin();
    Log::Error("too early");
    GameSteps::GoHome(game);
    Log::Warning("harmless");
    Log::Error("broken");
    EXPECT_THAT(Script::Run(game, "events crash-log").printed,
                testing::AllOf(HasSubstr("Error :broken"), HasSubstr("ok 1 events")));

    for (int event = 0; event < 300; ++event) ByteBrewEvents::DaysEvent({{"long", std::string(5000, 'x')}});
    EXPECT_LT(UserFiles::Size(LocalTelemetry::kJournal), LocalTelemetry::kJournalBytes + 6000);
  });
}

TEST(Analytics, ALiveEventsPayloadHoldsOnlyWhatCounts) {
  Play({.data = Player()}, [](Game& game) {
    using enum RewardableItemEnum;
    game.SetUtc(DateTime(2027, 1, 5, 12, 0, 0));
    const ByteBrewGameEvents start{
        .Level = 57, .Event_Start = 1, .EventReward = {{Coin, 100}, {Mallet, 0}, {Coin, 50}}};
    EXPECT_THAT(start.ToDictionary(), ElementsAre(Pair("Level", "57"), Pair("Event_Start", "1"),
                                                  Pair("WeekDay", "Tuesday"), Pair("Coin", "150")));
  });
}

TEST(Analytics, AValueOutsideAllBucketsCountsAsTheLast) {
  BucketRange range{.valueDataToExtract = "0\t9\n\n10\t19\tnote"};
  range.ExtractValueData();
  const std::pair<int, int> cases[] = {{5, 1}, {10, 2}, {25, 2}, {-3, 2}};
  for (const auto& [value, bucket] : cases) EXPECT_EQ(range.valueBucketListGroup.GetBucketList(value), bucket);
  EXPECT_EQ((DoubleValueBucketList{range.valueBucketListGroup.valueBucketLists, {100}}.GetBucketList(15)), 100);
}

}  // namespace
