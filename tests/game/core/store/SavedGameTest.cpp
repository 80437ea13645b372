#include <chrono>

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/json/JsonSupport.h"
#include "game/core/records/KovrinMatch3ResultsData.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/records/KovrinTimeEntryData.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/SavedDate.h"
#include "game/core/time/Timestamp.h"
#include "game/core/wallet/DataStoreManager.h"
#include "tests/driver/Player.h"
#include "tests/game/core/store/StoreTest.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

constexpr int kLifeSeconds = 30 * 60;

MyTimeManager& ReadyTimers(Game& game) {
  game.Until("the timers are ready", [&] { return game.Get<MyTimeManager>()->IsReady(); });
  return *game.Get<MyTimeManager>();
}

template <class T>
T& RecordOf(Game& game, std::string_view keyword) {
  return *game.Get<DataManager>()->GetData<T>(keyword);
}

// Puts `mark` into each part of a save, so that the tests can see from which save a part comes. The quests are real
// ones, because the game drops unknown ones.
void Fill(MySaveSystemDataModel& save, int completedQuests, int mark) {
  for (int id = 1; id <= completedQuests; ++id) save.Quests->CompletedQuests[Concat(id)] = 6;
  save.Quests->Quests = {{"4", {4, 0, 1, 2, {{ExchangeTypeEnum::Score, 1, mark}}, {{4, 1, 0, {}}}}}};
  save.Match3Results->results = {{1, mark, 3, "", 0, 25}};
  save.TimeEntry->TimeEntryList = {{Concat(mark), {"Client", "k", float(mark), 0, SavedDate::Write(Clock::Utc())}}};
}

std::string CloudCopy(int completedQuests, int mark) {
  MySaveSystemDataModel save;
  Fill(save, completedQuests, mark);
  for (const std::string_view keyword : KovrinDataConstants::dataSyncKeywords) save.GetData(keyword)->serialize();
  return Json::Write(save);
}

void ExpectSaveOf(Game& game, int mark, int seconds) {
  EXPECT_NEAR(ReadyTimers(game).getActiveEntryLog("Client", "k")->durationSeconds, seconds, 5);
  EXPECT_EQ(RecordOf<KovrinQuestsData>(game, "Quests").Quests["4"].Rewards.at(0).Value, mark);
  EXPECT_EQ(RecordOf<KovrinMatch3ResultsData>(game, "Match3Results").results.at(0).resultLevel, mark);
}

TEST(SavedGame, AFreshInstallHoldsTheDefaultsAndASecondStartLeavesThemAlone) {
  const std::map<std::string, int> defaults = {{"IsFreshGameInstalled", 1},
                                               {"LifeStorage", 5},
                                               {"CoinsStorage", 100},
                                               {"StarStorage", 0},
                                               {"ActiveAreaNo", 1},
                                               {"ActiveEpisodeNo", 1},
                                               {"StoryEpisodeNo", 1},
                                               {"Music", 1},
                                               {"Sound", 1},
                                               {"HintsOnOffKey", 1},
                                               {"IsLocalNotificationSet", 0}};
  const auto expectDefaults = [&](Game& game) {
    for (const auto& [key, value] : defaults) EXPECT_EQ(game.Prefs().GetInt(key, -1), value) << key;
  };
  DataFolder data;
  Play({.data = data}, [&](Game& game) {
    game.Step();
    expectDefaults(game);
    EXPECT_TRUE(MyDB::IsNewGameFirstStart);
    MyDB::ResetDatabase();
    EXPECT_EQ(Preferences::Keys().size(), defaults.size());
    game.Prefs().Set("Level", 2);
    game.Step();
    game.Kill();
  });
  Play({.data = data}, [&](Game& game) {
    ReadyTimers(game);
    expectDefaults(game);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 2);
  });
}

TEST(SavedGame, ProgressMadeAfterDeletingAllDataSurvivesTheNextStart) {
  DataFolder data = Player().Level(12).Coins(500);
  Play({.data = data}, [](Game& game) {
    ReadyTimers(game);
    Preferences::DeleteAll();
    game.Get<DataManager>()->DeleteData();
    Container::Restart();
    game.Open(DBKeys::WELCOME_SCENE);
    ReadyTimers(game);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 100);
    game.Prefs().Set("Level", 2);
  });
  Play({.data = data}, [](Game& game) {
    game.Step();
    EXPECT_EQ(game.Prefs().GetInt("Level"), 2);
  });
}

TEST(SavedGame, OneSpoiltQuestCostsOnlyThatQuest) {
  DataFolder data = Player().Records([](MySaveSystemDataModel& save) {
    Fill(save, 2, 7000);
    save.Quests->Quests["7001"].Id = 7001;
    save.Tutorial->tutorialInfo["HammerTutorial"] = 1;
  });
  Play({.data = data}, [](Game& game) {
    const std::string spoilt = Strings::Replace(game.Prefs().GetText("GameDataModelKey"), ":7001,", ":7oo1,");
    game.Prefs().Set("GameDataModelKey", spoilt);
    ExpectSaveOf(game, 7000, 7000);
    EXPECT_TRUE(RecordOf<KovrinTutorialData>(game, "Tutorial").tutorialInfo.contains("HammerTutorial"));
    game.Background(1);
    EXPECT_EQ(game.Prefs().GetText(KovrinLocalDataStorage::kUnreadableKey), spoilt);
  });
}

TEST(SavedGame, ACloudCopyBringsWhatIsAheadInItAndThatOutlastsPauseAndRestart) {
  DataFolder data = Player().Records([](MySaveSystemDataModel& save) { Fill(save, 2, 7000); });
  Play({.data = data}, [](Game& game) {
    MyTimeManager& timers = ReadyTimers(game);
    timers.reboundAllTimeEntries(TimerClient::Create().Object());
    EXPECT_FALSE(KovrinLocalDataStorage::Instance->SetEncryptedSavedModelString(CloudCopy(2, 6000)));
    ExpectSaveOf(game, 7000, 7000);
    EXPECT_FALSE(KovrinLocalDataStorage::Instance->SetEncryptedSavedModelString(CloudCopy(2, 8000)));
    ExpectSaveOf(game, 7000, 8000);
    EXPECT_TRUE(KovrinLocalDataStorage::Instance->SetEncryptedSavedModelString(CloudCopy(3, 9000)));
    EXPECT_NEAR(timers.getActiveEntry("Client", "k")->GetSecondsToFinish(), 9000, 5);
    game.Background(5);
    EXPECT_EQ(RecordOf<KovrinQuestsData>(game, "Quests").CompletedQuests.size(), 3u);
    EXPECT_EQ(RecordOf<KovrinMatch3ResultsData>(game, "Match3Results").results.at(0).resultLevel, 9000);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    EXPECT_NEAR(ReadyTimers(game).getActiveEntryLog("Client", "k")->durationSeconds, 9000, 5);
    EXPECT_EQ(RecordOf<KovrinQuestsData>(game, "Quests").CompletedQuests.size(), 3u);
  });
}

TEST(SavedGame, ARefillTimerLeftFor95MinutesHasThreePeriodsBehindItAndTheNext25MinutesAway) {
  DataFolder data = Player();
  Play({.data = data},
       [](Game& game) { ReadyTimers(game).startTimeEntry(TimerClient::Create().Object(), "k", kLifeSeconds, false); });
  Play({.data = data, .after = 95 * 60}, [](Game& game) {
    MyTimeManager& timers = ReadyTimers(game);
    const DateTime begin = timers.getActiveEntryLog("Client", "k")->beginDate;
    const int periods = int((Timestamp::GetServerDateTime() - begin).TotalSeconds()) / kLifeSeconds;
    EXPECT_EQ(periods, 3);
    const DateTime next = begin.AddSeconds(periods * kLifeSeconds);
    timers.updateAndReboundTimeEntry(TimerClient::Create().Object(), "k", next.AddSeconds(kLifeSeconds), next);
    EXPECT_NEAR(timers.getActiveEntry("Client", "k")->GetSecondsToFinish(), 25 * 60, 2);
  });
}

TEST(SavedGame, ARepeatingTimerReportsMissedPeriodsInOneCallAndKeepsItsBeat) {
  Play({.data = Player()}, [](Game& game) {
    TimerClient& client = TimerClient::Create();
    ReadyTimers(game).startTimeEntry(client.Object(), "k", 60, true);
    game.Background(150);
    EXPECT_THAT(client.calls, ElementsAre(Pair("k", 2)));
    game.Advance(29);
    EXPECT_EQ(client.calls.size(), 1u);
    game.Advance(1.1);
    EXPECT_THAT(client.calls, ElementsAre(Pair("k", 2), Pair("k", 1)));
  });
}

TEST(SavedGame, TheWalletKeepsItsLimits) {
  Play({.data = Player().Coins(10).Lives(4).Stars(30)}, [](Game& game) {
    using enum ScoreTypeEnum;
    const auto after = [](ScoreTypeEnum type, int change) {
      DataStoreManager::SetAmount(type, change);
      return DataStoreManager::GetAmount(type);
    };
    game.Step();
    EXPECT_EQ(after(Coin, -30), 0);
    EXPECT_EQ(after(Life, 3), 5);
    game.Prefs().Set("SeasonPassPurchaseIDs", "1");
    EXPECT_EQ(after(Life, 9), 8);

    Tracked label;
    std::vector<int> shown;
    DataStoreManager::ScoreTypeAmountChange.Add(
        &label, [&](const DataAmountChangeArgs<ScoreTypeEnum>& change) { shown.push_back(change.NewAmount); });
    DataStoreManager::IgnoreUpdate = true;
    after(Coin, 20);
    after(Coin, 30);
    EXPECT_TRUE(shown.empty());
    DataStoreManager::InvokeScoreType();
    EXPECT_THAT(shown, ElementsAre(50));
  });
}

TEST(SavedGame, TheSaveOfALongGameIsSmallAndQuick) {
  DataFolder data = Player().Records([](MySaveSystemDataModel& save) {
    Fill(save, 500, 7000);
    for (int level = 1; level < 500; ++level) save.Match3Results->results.emplace_back(1, level, 3, "", 0, 25);
  });
  Play({.data = data}, [](Game& game) {
    ReadyTimers(game);
    DataManager& records = *game.Get<DataManager>();
    const auto results = records.GetData<KovrinMatch3ResultsData>("Match3Results");
    std::chrono::duration<double, std::milli> quickest = std::chrono::seconds(1);
    for (int round = 0; round < 10; ++round) {
      ++results->tryCount;
      records.SetData("Match3Results", results);
      const auto start = std::chrono::steady_clock::now();
      records.Save();
      quickest = std::min<decltype(quickest)>(quickest, std::chrono::steady_clock::now() - start);
    }

    EXPECT_LT(game.Prefs().GetText("GameDataModelKey").size(), 64u * 1024);
#ifdef NDEBUG
    EXPECT_LT(quickest.count(), 4);
#endif
  });
}

}  // namespace
