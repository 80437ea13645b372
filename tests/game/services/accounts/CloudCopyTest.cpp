#include <gmock/gmock.h>

#include "engine/cloud/DocumentRules.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"
#include "engine/time/Clock.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/Installation.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/passes/SeasonPassData.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/FirebaseDataSaveController.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/AutoPlay.h"

namespace {

using Stored = std::optional<Preferences::Value>;

bool Worked(Game& game, const Promise<bool>& call) {
  game.Until("the cloud has answered", [&] { return !call.IsPending(); });
  return call.Value() && *call.Value();
}

std::vector<std::string> NamesOf(const Fields& fields) {
  std::vector<std::string> names;
  for (const auto& [name, value] : fields) {
    if (name != "Saves") names.push_back(name);
  }
  return names;
}

TEST(CloudCopy, EachFieldIsMergedByItsRule) {
  const std::string text = "GameOtherStringDataPrefix";
  const std::string number = "GameOtherIntDataPrefix";
  const std::string walls = R"([{"Key":"walls","Value":2}])";
  const std::string oneTask = R"([{"MainTaskID":3,"MaxColumnUnlocked":1}])";
  const std::string twoTasks = R"([{"MainTaskID":3,"MaxColumnUnlocked":1},{"MainTaskID":5,"MaxColumnUnlocked":1}])";
  const struct {
    std::string field;
    FieldValue server;
    std::string key;
    Stored local;
    Stored merged;
  } cases[] = {
      {"Level", 20, "Level", 25, 25},
      {"StarStorage", -5, "StarStorage", 3, 3},
      {"ActiveAreaNo", 2, "ActiveAreaNo", 1, 2},
      {"MapArea_2", walls, "Map1_Area_2", R"([{"Key":"walls","Value":1}])", walls},
      {"MapArea_2", R"([{"Key":"walls","Value":1},{"Key":"floor","Value":3}])", "Map1_Area_2", walls,
       R"([{"Key":"walls","Value":2},{"Key":"floor","Value":3}])"},
      {"MapArea_77", "a", "Map1_Area_77", "b", "a"},
      {"ScrollData_E_2_T_19", R"({"C1":2})", "E_2_T_19", R"({"C1":1})", R"({"C1":2})"},
      {"ScrollData_E_2_T_19", R"({"C1":0})", "E_2_T_19", R"({"C1":1})", R"({"C1":1})"},
      {"MainTaskUnlocks_E_2_MainTaskUnlocks", twoTasks, "E_2_MainTaskUnlocks", oneTask, twoTasks},
      {"MainTaskUnlocks_E_2_MainTaskUnlocks", oneTask, "E_2_MainTaskUnlocks", twoTasks, twoTasks},
      {text + "EpisodeCompletedRewardInfos", "[2]", "EpisodeCompletedRewardInfos", "[1]", "[1]"},
      {text + "EpisodeCompletedRewardInfos", "[1,2]", "EpisodeCompletedRewardInfos", "[1]", "[1,2]"},
      {text + "SeasonPassActiveID", "a", "SeasonPassActiveID", "longer", "a"},
      {text + "GameUnlockedCharacters", R"(["7","9"])", "GameUnlockedCharacters", R"(["7","68"])", R"(["7","9","68"])"},
      {text + "SpinnerTimer", "5", "SpinnerTimer", "7", "5"},
      {text + "SpinnerTimer", "900000000000000000", "SpinnerTimer", "7", "900000000000000000"},
      {text + "lastWelcomeBackRewardDateNew", "5", "lastWelcomeBackRewardDateNew", {}, "5"},
      {text + "lastWelcomeBackRewardDateNew", "5", "lastWelcomeBackRewardDateNew", "7", "7"},
      {text + "TeamChatSeen", "5:170", "TeamChatSeen", "5:169", "5:170"},
      {text + "TeamChatSeen", "5:170", "TeamChatSeen", "7:171", "7:171"},
      {text + "SeasonPassCollectedKeyCount", 12, "SeasonPassCollectedKeyCount", 3, 12},
      {"Owed_SpinnerOwedSpins", "3ab", "SpinnerOwedSpins", "2cd", "2cd3ab"},
      // An earlier version of the game writes owed spins to this field, which is no longer merged.
      {text + "SpinnerOwedSpins", "3ab", "SpinnerOwedSpins", "2cd", "2cd"},
      {text + "TotalLifeCount", 8, "TotalLifeCount", {}, "8"},
      {number + "TileMatchLevelNo", 4, "TileMatchLevelNo", 9, 9},
      {number + "PiggyBankAmount", 4200, "PiggyBankAmount", {}, 4200},
      {number + "SHUFFLE", 2, "SHUFFLE", 6, 6},
      {number + "powerUp_Hint", 2, "powerUp_Hint", 6, 6},
      {number + "tut_1", 1, "tut_1", {}, 1},
      {number + "SelectedEpisode", 1, "SelectedEpisode", 2, 2},
      {number + "SelectedEpisodeView", 1, "SelectedEpisodeView", 2, 1},
      {number + "SelectedEpisodeView", 0, "SelectedEpisodeView", 2, 2},
      {number + "DailyRewardDayIndex", 1, "DailyRewardDayIndex", 4, 1},
      {"Share", 0.5, "Share", {}, 0.5f},
      {"Motto", "ab", "Motto", "abc", "abc"},
  };
  Play({.data = Player(), .open = "MiniLoginPopup"}, [&](Game& game) {
    game.Step();
    for (const auto& each : cases) {
      LastSync::Forget();
      SharedBalances::Forget();
      each.local ? Preferences::Set(each.key, *each.local) : Preferences::Delete(each.key);
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({{{each.field, each.server}}});
      EXPECT_EQ(Preferences::Get(each.key), each.merged) << each.field << " " << each.server.Text();
    }
  });
}

TEST(CloudCopy, AValueInTwoDocumentsIsJoinedInOneWay) {
  for (const SavedValues::Value& value : SavedValues::All()) {
    EXPECT_TRUE(SavedValues::FindByField(value.Field())->merge == value.merge) << value.Field();
  }
}

TEST(CloudCopy, ADocumentOfAWrongShapeCostsOneLineAndNothingOfTheDevice) {
  Play({.data = Player().Level(12).Coins(300).Stars(4).With("Map1_Area_1", "[]"), .open = "MiniLoginPopup"},
       [](Game& game) {
         game.Step();
         int lines = 0;
         Log::OnLine.Add(Forever(), [&](LogKind, const std::string&) { ++lines; });
         FirebaseDatabaseOperations::WriteOnlineDataToLocal({{{"CoinsStorage", "plenty"},
                                                              {"Level", 1e30},
                                                              {"StarStorage", 2147483647},
                                                              {"ActiveAreaNo", 900000},
                                                              {"HammerBoosterStorage", FieldValue::List({1})},
                                                              {"MapArea_1", "{broken"},
                                                              {"MapArea_x", "[]"},
                                                              {"GameOtherIntDataPrefixSelectedEpisode", "two"},
                                                              {"RainbowBallStorage", 6}}});
         EXPECT_EQ(lines, 1);
         const std::pair<const char*, int> kept[] = {
             {"CoinsStorage", 300}, {"Level", 12}, {"StarStorage", 4}, {"ActiveAreaNo", 1}, {"RainbowBallStorage", 6}};
         for (const auto& [key, value] : kept) EXPECT_EQ(game.Prefs().GetInt(key), value) << key;
         EXPECT_EQ(game.Prefs().GetText("Map1_Area_1"), "[]");
         Log::OnLine.Clear();
       });
}

TEST(CloudCopy, RoomsAreListedUpToTheFirstGapAndChoicesByTask) {
  Player data = Player().With("Map1_Area_1", "").With("Map1_Area_2", "[2]").With("Map1_Area_4", "[4]");
  // Task 7 is the second one of its quest. The player hasn't reached area 2, so the choice for its task 19 isn't saved.
  data.With("E_1_T_7", "{}").With("E_1_T_6", "").With("E_2_T_19", "{}");
  Play({.data = data, .open = "MiniLoginPopup"}, [](Game& game) {
    game.Advance(1);
    EXPECT_THAT(NamesOf(DataToWriteOnServer::GetMapObjectsData()), testing::ElementsAre("MapArea_2"));
    EXPECT_THAT(NamesOf(DataToWriteOnServer::GetScrollDataModels()), testing::ElementsAre("ScrollData_E_1_T_7"));
    EXPECT_EQ(DataToWriteOnServer::GetGlobalData().size(), 6 + BoosterKinds::All().size());
    EXPECT_EQ(DataToWriteOnServer::GetGameOtherIntData().size(), 20u);
  });
}

TEST(CloudCopy, ASyncKeepsWhatLiesBehindABrokenFieldAndWhatOnlyANewerGameKnows) {
  Play({.data = SignedIn(Player()), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Cloud().SeedText(R"({
      "UserGameProgressData/57/Data/GlobalData": { "ActiveAreaNo": 77, "ActiveEpisodeNo": 77 },
      "UserGameProgressData/57/Data/MapData": { "MapArea_1": "{broken", "MapArea_2": "[2]", "MapArea_77": "[7]" },
      "UserGameProgressData/57/Data/GameChoiceScrollData": { "ScrollData_E_77_T_900": "{}" },
      "UserGameProgressData/57/Data/GameMainTaskUnlocksData": { "MainTaskUnlocks_E_2_MainTaskUnlocks": "[]" } })");
    game.Advance(1);
    FirebaseDataSync::SyncDatabase({}, false);
    game.Until("the sync has ended", [] { return !FirebaseDataSync::IsSyncInProcess; });
    const auto namesIn = [](const char* name) { return NamesOf(SharedCloud::Progress("57", name).GetFields()); };
    EXPECT_THAT(namesIn("MapData"), testing::ElementsAre("MapArea_2", "MapArea_77"));
    EXPECT_THAT(namesIn("GameChoiceScrollData"), testing::SizeIs(1));
    EXPECT_THAT(namesIn("GameMainTaskUnlocksData"), testing::SizeIs(1));
  });
}

TEST(CloudCopy, ALookThatWasChosenSinceTheLastSaveIsNotTakenBack) {
  const Player data =
      SignedIn(Player()).With("Map1_Area_1", "[3]").With("E_1_T_7", R"({"C1":2})").With("CatName", "Biscuit");
  Play({.data = data, .open = "MiniLoginPopup"}, [](Game& game) {
    game.Advance(1);
    FirebaseDataSaveController cloudSave;
    EXPECT_TRUE(Worked(game, cloudSave.WriteAllLocalDataToServer()));
    game.Prefs().Set("Map1_Area_1", "[1]");
    game.Prefs().Set("E_1_T_7", R"({"C1":0})");
    game.Prefs().Set("CatName", "Mittens");
    EXPECT_TRUE(Worked(game, cloudSave.ReadAllFromServerAndWriteToLocal()));
    EXPECT_EQ(game.Prefs().GetText("Map1_Area_1"), "[1]");
    EXPECT_EQ(game.Prefs().GetText("E_1_T_7"), R"({"C1":0})");
    EXPECT_EQ(game.Prefs().GetText("CatName"), "Mittens");
    DataSaveWithoutLogin::MarkCloudSaveUnread();
    EXPECT_TRUE(Worked(game, cloudSave.ReadAllFromServerAndWriteToLocal()));
    EXPECT_EQ(game.Prefs().GetText("CatName"), "Mittens") << "the other device has played on with the old name";

    // Another device has changed this choice. This device hasn't changed it since the last sync, so the other device's
    // choice is taken over.
    game.Prefs().Set("E_1_T_7", R"({"C1":2})");
    game.Cloud().SeedText(R"({
      "UserGameProgressData/57/Data/GameChoiceScrollData": { "ScrollData_E_1_T_7": "{\"C1\":1}" } })");
    EXPECT_TRUE(Worked(game, cloudSave.ReadAllFromServerAndWriteToLocal()));
    EXPECT_EQ(game.Prefs().GetText("E_1_T_7"), R"({"C1":1})");
    // Now the player chooses again on this device. The other device saves once more, but still has the old choice.
    game.Prefs().Set("E_1_T_7", R"({"C1":0})");
    DataSaveWithoutLogin::MarkCloudSaveUnread();
    EXPECT_TRUE(Worked(game, cloudSave.ReadAllFromServerAndWriteToLocal()));
    EXPECT_EQ(game.Prefs().GetText("E_1_T_7"), R"({"C1":0})");

    // Another device has chosen these looks.
    game.Cloud().SeedText(R"({
      "UserGameProgressData/57/Data/MapData": { "MapArea_1": "[4]" },
      "UserGameProgressData/57/Data/GameOtherStringData": { "GameOtherStringDataPrefixCatName": "Tiger" } })");
    EXPECT_TRUE(Worked(game, cloudSave.ReadAllFromServerAndWriteToLocal()));
    EXPECT_EQ(game.Prefs().GetText("Map1_Area_1"), "[4]");
    EXPECT_EQ(game.Prefs().GetText("CatName"), "Tiger");
  });
}

TEST(CloudCopy, TheWalletAloneCanBeSyncedAndTheRoomsAloneDeleted) {
  Play({.data = SignedIn(Player().Level(35)), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Cloud()
        .SeedText(SharedCloud::kHazel)
        .SeedText(R"({"UserGameProgressData/57/Data/MapData": {"MapArea_1": "[]"}})");
    game.Step();
    bool isSynced = false;
    FirebaseDataSync::SyncGlobleDatabase({Forever(), [&] { isSynced = true; }}, false);
    game.Until("the sync has worked", [&] { return isSynced; });
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 5000);
    EXPECT_FALSE(game.Prefs().Has("Map1_Area_1"));
    EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["Level"].Int(), 35);
    EXPECT_TRUE(Worked(game, FirebaseDataSaveController().DeleteMapDataFromServer("57")));
    EXPECT_EQ(SharedCloud::CountProgress("57"), 1);
  });
}

TEST(CloudCopy, TheSettingsButtonMergesAndWritesBack) {
  Play({.data = SignedIn(Player().Level(25).With("NotificationAllowedLevel", 99))}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Open("SettingsPopup");
    for (const auto& [server, merged] : {std::pair{500, 500}, {350, 150}}) {
      game.Prefs().Set("CoinsStorage", 300);
      game.Cloud().SeedText(Concat(R"({"UserGameProgressData/57/Data/GlobalData": {"Level": 20, "CoinsStorage": )",
                                   server, R"(}, "UserGameProgressData/57/Data/GameOtherIntData": {"Newer": 3}})"));
      game.Tap("SettingsPopup/sync");
      game.UntilShows("Your progress is saved!");
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), merged);
      EXPECT_EQ(game.Prefs().GetInt("Level"), 25);
      EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["CoinsStorage"].Int(), merged);
      EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["Level"].Int(), 25);
      EXPECT_EQ(SharedCloud::Progress("57", "GameOtherIntData")["Newer"].Int(), 3);
      game.Advance(4);
    }

    game.Cloud().SeedText(SharedCloud::kHazel).FailNext("Get", 99);
    const int64_t version = SharedCloud::Progress("57", "GlobalData").version;
    game.Tap("SettingsPopup/sync");
    game.UntilShows("could not be saved");
    EXPECT_EQ(SharedCloud::Progress("57", "GlobalData").version, version);
    game.Tap("SettingsPopup/close");
  });
}

TEST(CloudCopy, WhoComesBackToTheMainSceneFindsWhatHeDidOnAnotherDeviceMeanwhile) {
  Play({.data = SignedIn(Player().Level(25).Coins(300).With("NotificationAllowedLevel", 99))}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(3);
    FirebaseDataSaveController cloudSave;
    ASSERT_TRUE(Worked(game, cloudSave.WriteAllLocalDataToServer()));
    const auto stayAway = [&](double seconds) {
      game.SetInBackground(true);
      game.SetUtc(Clock::Utc().AddSeconds(seconds));
      game.SetInBackground(false);
      game.Advance(4);
    };
    const auto comeBackAfter = [&](double seconds, int coins) {
      game.Cloud().SeedText(
          Concat(R"({"UserGameProgressData/57/Data/GlobalData": {"Level": 25, "CoinsStorage": )", coins, "}}"));
      stayAway(seconds);
      return game.Prefs().GetInt("CoinsStorage");
    };
    EXPECT_EQ(comeBackAfter(30, 400), 400);
    EXPECT_EQ(comeBackAfter(90, 500), 500);
    // The other device has changed nothing but one choice of a look.
    game.Cloud().SeedText(R"({
      "UserGameProgressData/57/Data/GameChoiceScrollData": { "ScrollData_E_2_T_19": "{\"C1\":1}" } })");
    stayAway(90);
    EXPECT_EQ(game.Prefs().GetText("E_2_T_19"), R"({"C1":1})");
    // The device has just woken up, and its network doesn't answer yet.
    game.Cloud().GoOffline();
    EXPECT_EQ(comeBackAfter(90, 600), 500);
    game.Cloud().GoOnline();
    game.Until("the other device's coins", [&] { return game.Prefs().GetInt("CoinsStorage") == 600; }, 10);
  });
}

TEST(CloudCopy, DelayedPrizesAreShownOnlyWhereTheyArePaid) {
  Play({.data = SignedIn(Player().Level(25).Coins(300).With("NotificationAllowedLevel", 99))}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(3);
    FirebaseDataSaveController cloudSave;
    ASSERT_TRUE(Worked(game, cloudSave.WriteAllLocalDataToServer()));
    // The 15 minutes of unlimited lives would be over before the player learns of the prize. So they begin only then.
    const std::vector<ItemAmountPair> prize = {{RewardableItemEnum::Coin, 20},
                                               {RewardableItemEnum::Unlimited_Life, 15}};
    for (const bool isPaidElsewhere : {true, false}) {
      game.SetInBackground(true);
      game.SetUtc(Clock::Utc().AddSeconds(90));
      Payouts::NoteClaimed(Concat("Gift ", isPaidElsewhere), Payouts::Round::Today(), prize);
      std::string notes = game.Prefs().GetText("GivenOnce");
      Payouts::AddReceipt(prize, LiveEvents::NameOf(AllEvents::Booster_Harvest));
      DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 20);
      if (isPaidElsewhere) {
        const std::string own = game.Prefs().GetText("GivenOnceBy");
        notes.replace(notes.find(own), own.size(), "tablet");
        game.Cloud().SeedText(Concat(R"({"UserGameProgressData/57/Data/GlobalData": {"Level": 25,)",
                                     R"("CoinsStorage": 320, "GivenOnce": )", Json::Write(notes), "}}"));
      }
      game.SetInBackground(false);
      bool isShown = false;
      for (int step = 0; step < 40; ++step) {
        game.Advance(0.2);
        isShown |= game.IsPopupOpen("RibbonRewardChestScreen");
      }
      EXPECT_EQ(isShown, !isPaidElsewhere);
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), isPaidElsewhere ? 320 : 340);
      EXPECT_EQ(DataStoreManager::GetAmount(RewardableItemEnum::Unlimited_Life), isPaidElsewhere ? 0 : 15);
    }
  });
}

TEST(CloudCopy, HasRoomForAWeekOfManySmallGiftsBesideAPurchase) {
  Play({.data = Player(), .open = "PopupStage"}, [](Game& game) {
    const std::vector<ItemAmountPair> coins = {{RewardableItemEnum::Coin, 5}};
    Payouts::NoteClaimed("Purchase", Payouts::Round::ForAYear(), coins);
    for (int gift = 0; gift < 400; ++gift) {
      if (gift % 60 == 0) game.SetUtc(Clock::Utc().AddDays(1));
      Payouts::NoteClaimed(Concat("TeamHelp 7000001/61/", 1'772'000'000 + gift), Payouts::Round::Today(), coins);
    }
    constexpr size_t kRoom = 60'000;
    const Payouts::CloudNotes copy = Payouts::NotesForCloud({});
    EXPECT_LT(copy.notes.size(), kRoom);
    EXPECT_LT(copy.older.size(), kRoom);
    EXPECT_TRUE(Payouts::IsPaid("Purchase"));
    EXPECT_TRUE(Payouts::IsPaid("TeamHelp 7000001/61/1772000300", Payouts::Round::ForGood())) << "of yesterday";
  });
}

// Purchases are remembered for a year. But a player who buys very much must still be able to save.
TEST(CloudCopy, HasRoomForAllPurchases) {
  for (const int daysBetween : {1, 9}) {
    SCOPED_TRACE(daysBetween);
    Play({.data = Player(), .open = "PopupStage"}, [&](Game& game) {
      constexpr size_t kRoom = 60'000;
      Payouts::CloudNotes copy;
      std::string last;
      for (int purchase = 0; purchase < 1200; ++purchase) {
        last = Concat("Store GPA.3300-0000-0000-", 10'000 + purchase);
        Payouts::NoteClaimed(last, Payouts::Round::ForAYear(), {{RewardableItemEnum::Coin, 1000}});
        if (purchase % 40 != 39) continue;
        game.SetUtc(Clock::Utc().AddDays(daysBetween));
        copy = Payouts::NotesForCloud(copy);
        Payouts::Shrink(copy);
        ASSERT_LT(std::max(copy.notes.size(), copy.older.size()), kRoom) << purchase;
      }
      EXPECT_TRUE(Payouts::IsPaid(last));
      EXPECT_FALSE(Payouts::HasNews(copy)) << "the game would save forever";
    });
  }
}

// The other device has an earlier version of the game, which deletes the note of a payment eight days after its round.
TEST(CloudCopy, PaymentNotesDroppedElsewhereStayPaid) {
  Play({.data = Player(), .open = "PopupStage"}, [](Game& game) {
    const Payouts::Round forGood = Payouts::Round::ForGood();
    Payouts::NoteClaimed("Gift", forGood, {{RewardableItemEnum::Coin, 50}});
    const Payouts::CloudNotes saved = Payouts::NotesForCloud({});
    const std::string theirs = Strings::Replace(saved.notes, Installation::Name(), "tablet");
    const std::string givenBack = Strings::Replace(theirs, R"("isTakenBack":false)", R"("isTakenBack":true)");
    game.SetUtc(Clock::Utc().AddDays(10));
    EXPECT_TRUE(Payouts::TakeBackDuplicates({givenBack, ""}).empty()) << "one of the two must stay";

    // When the other device saves, it keeps the field with the older payments, although its version doesn't know it.
    const Payouts::CloudNotes older = Payouts::NotesForCloud(saved);
    Payouts::Shrink(older);
    EXPECT_EQ(Payouts::NotesForCloud({}).notes, "");
    EXPECT_TRUE(Payouts::TakeBackDuplicates({"", older.older}).empty());
    EXPECT_FALSE(Payouts::HasNews({"", older.older})) << "the two would go on answering each other";
    EXPECT_TRUE(Payouts::IsPaid("Gift", Payouts::Round::ForGood()));
  });
}

// The player takes all gifts of 60 days, some of which come only once. Their notes must fit into the cloud save, even
// if the device was offline all the time.
TEST(CloudCopy, HasRoomForAllGiftsOfSixtyDays) {
  const std::string file = ::Setup::ProjectFolder() / "content/settings/document-rules.json";
  const DocumentRules rules(Json::Parse(ReadWholeFile(file).value_or(""), "document-rules.json"));
  constexpr const char* kOfEachDay[] = {"DailyReward",  "DailyHunt",   "GiftOfDay",   "FreeSpin",
                                        "AdSpin",       "FreeCoins",   "VipDay",      "PassDay",
                                        "SecretHatRun", "DailyTask 1", "DailyTask 2", "DailyTask 3"};
  for (const bool isOnline : {true, false}) {
    Play({.data = Player(), .open = "PopupStage"}, [&](Game& game) {
      const std::vector<ItemAmountPair> rewards = {{RewardableItemEnum::Coin, 100}, {RewardableItemEnum::Mallet, 1}};
      std::map<std::string, size_t> largest;
      for (int day = 0; day < 60; ++day) {
        game.SetUtc(Clock::Utc().AddDays(1));
        for (const char* const gift : kOfEachDay) Payouts::NoteClaimed(gift, Payouts::Round::Today(), rewards);
        for (const char* const gift :
             {"RURA#03/15/2026 00:00:00##PURCHASED", "Treasure 0", "StoryGift", "TeamHelp 7000001/61"})
          Payouts::NoteClaimed(Concat(gift, " ", day), Payouts::Round::ForGood(), rewards);
        if (!isOnline && day < 59) continue;
        const std::vector<std::pair<const char*, Fields>> documents = {
            {ProgressDocuments::GlobalData, DataToWriteOnServer::GetGlobalData()},
            {ProgressDocuments::GameOtherStringData, DataToWriteOnServer::GetGameOtherStringData()}};
        for (const auto& [name, fields] : documents) {
          const std::string path = Concat("UserGameProgressData/7/Data/", name);
          const Document document{CloudResult::Found, path, fields};
          EXPECT_TRUE(rules.CanHold({.path = path}, document, Clock::Utc())) << name << " on day " << day;
          LastSync::NoteShares(fields);
          for (const char* const field : {Payouts::Key, ProgressDocuments::OlderPaymentsField}) {
            if (fields.contains(field)) largest[field] = std::max(largest[field], fields.at(field).Text().size());
          }
        }
      }
      EXPECT_LT(largest[Payouts::Key], 50'000u);
      EXPECT_LT(largest[ProgressDocuments::OlderPaymentsField], 20'000u);
      EXPECT_TRUE(Payouts::IsPaid("StoryGift 30", Payouts::Round::ForGood()));
    });
  }
}

TEST(CloudCopy, WhoSavesAtHomeSoonFindsWhatAnotherDeviceHasSavedBeforeHim) {
  Play({.data = SignedIn(Player().Level(25).Coins(300).With("NotificationAllowedLevel", 99))}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(3);
    FirebaseDataSaveController cloudSave;
    ASSERT_TRUE(Worked(game, cloudSave.WriteAllLocalDataToServer()));
    const std::string pass = SeasonPassData::Of(SeasonPassType::Cafe)->TypeIDAt(Clock::Utc());
    game.Cloud().SeedText(Concat(R"({"UserGameProgressData/57/Data/GlobalData": {"Level": 25, "CoinsStorage": 700},)",
                                 R"("UserGameProgressData/57/Data/GameOtherStringData": )",
                                 R"({"GameOtherStringDataPrefixSeasonPassPurchaseIDs": ")", pass, R"("}})"));
    ASSERT_EQ(LifeManager::Instance->GetNextUpdateRemainingTime(), 0);
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 70);
    game.Until(
        "both are in the copy", [] { return SharedCloud::Progress("57", "GlobalData")["CoinsStorage"].Int() == 770; },
        10);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 770);
    game.Advance(1);
    EXPECT_EQ(LifeManager::Instance->MaxLives(), 8) << "by the pass";
    EXPECT_EQ(LifeManager::Instance->GetLife(), 8) << "they were full before";
  });
}

TEST(CloudCopy, WithoutAnIdOrANetworkNothingIsReadOrWritten) {
  Play({.data = Player().With("IsLoggedInWithGoogle", 1), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    FirebaseDataSaveController cloudSave;
    const auto expectNothingWorks = [&] {
      EXPECT_FALSE(cloudSave.CanWriteToServer());
      EXPECT_FALSE(Worked(game, cloudSave.ReadAllFromServerAndWriteToLocal()));
      EXPECT_FALSE(Worked(game, cloudSave.ReadGlobleDataFromServerAndWriteToLocal()));
      EXPECT_FALSE(Worked(game, cloudSave.WriteAllLocalDataToServer()));
      EXPECT_FALSE(Worked(game, cloudSave.DeleteThisUser(game.Prefs().GetText("UserUniqueIDForDataSave"))));
    };
    expectNothingWorks();
    game.Prefs().Set("UserUniqueIDForDataSave", "57");
    game.SetOnline(false);
    expectNothingWorks();
  });
}

TEST(CloudCopy, AFirstSaveThatFailedIsNotTakenForADeletedPlayer) {
  Play({.data = SignedIn(Player().Level(35)), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    FirebaseDataSaveController cloudSave;
    game.Cloud().FailNext("Set", 99).FailNext("Merge", 99).FailNext("Transact", 99);
    EXPECT_FALSE(Worked(game, cloudSave.WriteAllLocalDataToServer()));
    game.Cloud().FailNoMore();
    EXPECT_TRUE(Worked(game, cloudSave.WriteAllLocalDataToServer()));
    EXPECT_EQ(SharedCloud::CountProgress("57"), 7);
  });
}

TEST(CloudCopy, ADocumentThatTheCloudRefusesDoesNotHoldUpTheOthers) {
  Play({.data = SignedIn(Player().Level(35)), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    // The cloud refuses the save of all documents together. Then the game saves them one by one, and the first one is
    // refused.
    game.Cloud().FailNext("Transact", 2, CloudResult::Refused);
    EXPECT_FALSE(Worked(game, FirebaseDataSaveController().WriteAllLocalDataToServer()));
    EXPECT_EQ(SharedCloud::CountProgress("57"), 6);
  });
}

TEST(CloudCopy, AWonLevelIsSavedAlsoAfterASignOut) {
  Play({.data = Player().With("UserUniqueIDForDataSave", "57")}, [](Game& game) {
    GameSteps::EnterLevel(game, 12);
    AutoPlay::Win(game);
    game.UntilPopup("LevelSuccessPopup", 120);
    game.Advance(0.5);
    EXPECT_EQ(SharedCloud::CountProgress("57"), 7);
    EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["Level"].Int(), 13);
  });
}

}  // namespace
