#include <fstream>
#include <iterator>

#include "engine/cloud/CloudServices.h"
#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "engine/inject/Container.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Terms.h"
#include "game/core/app/SceneNames.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/core/store/MySaveSystemDataModel.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/liveops/achievements/AchievementStaticClass.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/liveops/passes/SeasonPassData.h"
#include "game/liveops/secrethat/SecretHat.h"
#include "game/liveops/wheel/SpinWheelDataHandler.h"
#include "game/meta/makeover/episodes/MakeOverUIButtonsManager.h"
#include "game/meta/quests/engine/ActiveTask.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/driver/GuestStage.h"
#include "tests/driver/Prizes.h"
#include "tests/game/services/accounts/OtherDevice.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/SignIn.h"
#include "tools/driver/Story.h"

namespace {

void WinLevel(Game& game, int level) {
  GameSteps::EnterLevel(game, level);
  AutoPlay::Win(game);
  game.Until("the level is counted", [&] { return game.Prefs().GetInt("Level") == level + 1; }, 120);
  game.UntilPopup("LevelSuccessPopup", 120);
  game.Advance(1);
}

void AddCoins(int amount) { DataStoreManager::SetAmount(ScoreTypeEnum::Coin, amount); }

PlayOptions SignInOnPhoneWithOldVersion(const SharedCloud& cloud) {
  PlayOptions phone = cloud.On("phone", Player().Level(12).With("lastUpdateVersion", 110));
  phone.device.appVersion = "1.1.0";
  Play(phone, [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(5);
  });
  return phone;
}

TEST(TwoDevices, ANewTabletLeavesThePhoneItsGiftForAnUpdate) {
  const SharedCloud cloud;
  PlayOptions phone = SignInOnPhoneWithOldVersion(cloud);
  PlayOptions tablet = cloud.On("tablet", DataFolder());
  tablet.device.appVersion = "1.2.0";
  Play(tablet, [](Game& game) {
    game.UntilPopup("LanguageSelectPopup", 40);
    game.Tap("LanguageSelectPopup/close");
    SignIn::As(game);
    game.Advance(8);
  });
  phone.device.appVersion = "1.2.0";
  Play(phone, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilPopup("UpdateClaimPopup");
  });
}

TEST(TwoDevices, AGuestWhoHasTheGiftForAnUpdateDoesNotGetItAgainBySigningIn) {
  const SharedCloud cloud;
  SignInOnPhoneWithOldVersion(cloud);
  PlayOptions tablet = cloud.On("tablet", Player().Level(12).With("lastUpdateVersion", 110));
  tablet.device.appVersion = "1.2.0";
  Play(tablet, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilPopup("UpdateClaimPopup");
    game.Tap("UpdateClaimPopup/claim");
    game.Advance(5);
    SignIn::As(game);
    game.Advance(5);
    EXPECT_EQ(game.Prefs().GetInt("lastUpdateVersion"), 120);
  });
}

TEST(TwoDevices, OnANewTabletTheRivalsKeepThePlayersPace) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Player().Level(12).With("MinPlayTimeKey", 60).With("MaxPlayTimeKey", 420)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(5);
  });
  Play(cloud.On("tablet", DataFolder()), [](Game& game) {
    game.UntilPopup("LanguageSelectPopup", 40);
    game.Tap("LanguageSelectPopup/close");
    SignIn::As(game);
    EXPECT_EQ(GlobalVariable::BotScoreIncreaseBaseTimer(), 240);
  });
}

TEST(TwoDevices, PlayInTurnWithOneWalletAndNeitherLosesALevel) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Player().Level(12).Coins(1000).With("NotificationAllowedLevel", 99));
  const PlayOptions tablet = cloud.On("tablet", Player().Level(2).Coins(0).With("NotificationAllowedLevel", 99));
  int coins = 0;
  const auto noteCoins = [&](Game& game) { std::ofstream(cloud.File("coins")) << game.Prefs().GetInt("CoinsStorage"); };
  const auto notedCoins = [&] { return std::ifstream(cloud.File("coins")) >> coins ? coins : -1; };

  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Prefs().Set(DBKeys::SeasonPassPurchaseIDs, SeasonPassData::Of(SeasonPassType::Cafe)->TypeIDAt(Clock::Utc()));
    // These coins are spent in the shop, and no level follows that would save them.
    AddCoins(-50);
    game.Advance(7);
    noteCoins(game);
  });
  Play(tablet, [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), notedCoins());
    EXPECT_EQ(LifeManager::Instance->GetLife(), 8) << "as many as his pass gives room for";
    AddCoins(-600);
    WinLevel(game, 12);
    // The player may close the game at the level's result. The rankings must show the new level by then.
    EXPECT_EQ(game.Cloud().Peek("FBLeaderBoardNew/LeaderBoard/LBData/1")["ReachLevel"], 13);
    noteCoins(game);
  });
  Play(phone, [&](Game& game) {
    OpenAt(game, 13);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), notedCoins());
    game.SetOnline(false);
    AddCoins(-100);
    WinLevel(game, 13);
    noteCoins(game);
  });
  Play(tablet, [&](Game& game) {
    GameSteps::GoHome(game);
    // Coins from a claimed prize must be saved soon.
    AddCoins(70);
    game.Advance(3);
  });
  Play(phone, [&](Game& game) {
    OpenAt(game, 14);
    game.Until("both are in the copy", [] { return SharedCloud::Progress("1", "GlobalData")["Level"].Int() == 14; });
    noteCoins(game);
  });
  Play(tablet, [&](Game& game) {
    OpenAt(game, 14);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), notedCoins());
    EXPECT_EQ(SharedCloud::Progress("1", "GlobalData")["Level"].Int(), 14);
    // One level was won here and one on the phone.
    EXPECT_EQ(AchievementStaticClass::GetAmount(AchievementType::COMPLETE_LEVELS), 2);
  });
}

TEST(TwoDevices, ABoughtSpinTurnsOnceOnWhicheverHeOpensTheWheel) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Player().Level(12).Coins(1000).With("NotificationAllowedLevel", 99));
  const PlayOptions tablet = cloud.On("tablet", Player().Level(12).Coins(0).With("NotificationAllowedLevel", 99));
  const auto hasSpin = [] { return SpinWheelDataHandler::FirstOwed().has_value(); };
  const auto coins = [] { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); };
  const auto buySpin = [](Game& game) {
    StandIns::AnswerNext("Purchases.Buy", "buy");
    Purchases::Current().Buy("spin.coin");
    game.Advance(10);
  };
  const auto turn = [&](Game& game) {
    EXPECT_TRUE(hasSpin());
    const int before = coins();
    game.Open("JackpotSpinerPopUp");
    game.UntilPopup("RibbonRewardScreen", 15);
    EXPECT_FALSE(hasSpin());
    game.Advance(10);
    return coins() - before;
  };
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    buySpin(game);
  });
  Play(tablet, [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    turn(game);
  });
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Until("he has turned it", [&] { return !hasSpin(); });
    game.Advance(10);
    EXPECT_FALSE(hasSpin());
    buySpin(game);
  });

  // Offline, each device turns the same spin. After the sync only one prize stays.
  const auto turnApart = [&](Game& game) {
    GameSteps::GoHome(game);
    game.Until("the spin has come along", hasSpin);
    game.Advance(5);
    game.SetOnline(false);
    const int before = coins();
    std::ofstream(cloud.File("prizes"), std::ios::app) << before << " " << turn(game) << " ";
  };
  Play(tablet, turnApart);
  Play(phone, [&](Game& game) {
    turnApart(game);
    game.SetOnline(true);
    game.Advance(10);
  });
  Play(tablet, [&](Game& game) {
    GameSteps::GoHome(game);
    int before = 0;
    int prizes[2] = {};
    std::ifstream(cloud.File("prizes")) >> before >> prizes[0] >> before >> prizes[1];
    EXPECT_EQ(coins(), before + std::max(prizes[0], prizes[1]));
  });
}

TEST(TwoDevices, SpendingTheSameCoinsTwiceLeavesNoDebt) {
  const SharedCloud cloud;
  Play(cloud.On("tablet", Player().Level(12).Coins(1000).With("NotificationAllowedLevel", 99)), [](Game& game) {
    const auto coins = [&] { return game.Prefs().GetInt("CoinsStorage"); };
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    game.SetOnline(false);
    PlayElsewhere(0, 100 - coins());
    AddCoins(100 - coins());
    game.SetOnline(true);
    game.Until("all are gone", [&] { return coins() == 0; }, 30);
    AddCoins(300);
    game.Advance(7);
    EXPECT_EQ(coins(), 300);
    EXPECT_EQ(SharedCloud::Progress("1", "GlobalData")["CoinsStorage"].Int(), 300);
    PlayElsewhere(0, 50);
    game.Until("what he wins elsewhere", [&] { return coins() == 350; }, 30);
  });
}

TEST(TwoDevices, OfflineLevelRewardStaysIfAnotherDeviceWonItToo) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Player().Level(12).Coins(1000).With("NotificationAllowedLevel", 99));
  const PlayOptions tablet = cloud.On("tablet", Player().Level(2).Coins(0).With("NotificationAllowedLevel", 99));
  for (const PlayOptions& device : {phone, tablet}) {
    Play(device, [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      game.Advance(7);
    });
  }
  const auto noted = [&](const char* what) {
    int amount = -1;
    std::ifstream(cloud.File(what)) >> amount;
    return amount;
  };
  const auto note = [&](Game& game) {
    std::ofstream(cloud.File("coins")) << game.Prefs().GetInt("CoinsStorage");
    std::ofstream(cloud.File("stars")) << game.Prefs().GetInt("StarStorage");
  };
  // The phone wins two levels while the tablet isn't used.
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    for (const int level : {12, 13}) {
      WinLevel(game, level);
      GameSteps::GoHome(game);
    }
    game.Advance(7);
    note(game);
  });
  Play(tablet, [&](Game& game) {
    game.SetOnline(false);
    GameSteps::GoHome(game);
    const int coins = game.Prefs().GetInt("CoinsStorage");
    const int stars = game.Prefs().GetInt("StarStorage");
    WinLevel(game, 12);
    GameSteps::GoHome(game);
    const int wonCoins = game.Prefs().GetInt("CoinsStorage") - coins;
    const int wonStars = game.Prefs().GetInt("StarStorage") - stars;
    EXPECT_GT(wonCoins, 0);
    game.SetOnline(true);
    OpenAt(game, 14);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), noted("coins") + wonCoins);
    EXPECT_EQ(game.Prefs().GetInt("StarStorage"), noted("stars") + wonStars);
    game.Advance(7);
    note(game);
  });
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(7);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), noted("coins"));
    EXPECT_EQ(game.Prefs().GetInt("StarStorage"), noted("stars"));
  });
}

TEST(TwoDevices, WhatAGuestHasBoughtComesOnTopButNotTheFirstGiftsOnceMore) {
  const SharedCloud cloud;
  const auto belongings = [] {
    std::vector<int> amounts = {DataStoreManager::GetAmount(ScoreTypeEnum::Coin)};
    for (const BoosterKind& booster : BoosterKinds::All()) amounts.push_back(DataStoreManager::GetAmount(booster.type));
    return amounts;
  };
  Play(cloud.On("phone", Player().Level(29).Coins(5000).With("NotificationAllowedLevel", 99)), [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    std::ofstream noted(cloud.File("phone"));
    for (const int amount : belongings()) noted << amount << " ";
  });
  Play(cloud.On("tablet", Player().Level(2).Coins(0).With("NotificationAllowedLevel", 99)), [&](Game& game) {
    GameSteps::GoHome(game);
    StandIns::AnswerNext("Purchases.Buy", "buy");
    Purchases::Current().Buy("coins.1");
    game.Until("the coins are paid",
               [] { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin) == Prizes::CoinsOfProduct("coins.1"); });
    game.Advance(5);
    SignIn::As(game);
    std::ifstream noted(cloud.File("phone"));
    std::vector<int> expected(std::istream_iterator<int>(noted), {});
    expected.at(0) += Prizes::CoinsOfProduct("coins.1");
    EXPECT_EQ(belongings(), expected);
  });
}

TEST(TwoDevices, AllThatIsBoughtIsInTheCopyAtOnceOrWhenTheCloudIsBack) {
  const auto hasLives = [] {
    return SharedCloud::Text("UserGameProgressData/1/Data/GameModelData").find("Unlimited-Life") != std::string::npos;
  };
  for (const bool away : {false, true}) {
    const SharedCloud cloud;
    Play(cloud.On("phone", Player().Level(12).With("NotificationAllowedLevel", 99)), [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      game.Advance(2);
      ASSERT_FALSE(hasLives());
      if (away) game.Cloud().GoOffline();
      StandIns::AnswerNext("Purchases.Buy", "buy");
      Purchases::Current().Buy("bundle.1");
      game.Until("it is paid", [] { return DataStoreManager::GetAmount(UnlimitedTypeEnum::Life) > 0; });
      game.Advance(away ? 40 : 1);
      EXPECT_EQ(hasLives(), !away);
      game.Cloud().GoOnline();
      game.Until("the copy has it", hasLives, 61);
      game.Until("the record has it",
                 [&] { return game.Cloud().Peek("FBLeaderBoardNew/LeaderBoard/LBData/1")["IsNoADPurchase"] == true; });
    });
  }
}

TEST(TwoDevices, ChangesWithoutABalanceChangeAreSavedToo) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Player().Level(12).With("NotificationAllowedLevel", 99)), [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    game.Prefs().Set("AlreadyAchievedStringsKey", "/Streak0");
    const auto isCopied = [] {
      return SharedCloud::Text("UserGameProgressData/1/Data/GameOtherStringData").find("/Streak0") != std::string::npos;
    };
    game.Cloud().FailNext("Transact");
    for (const bool hasFailed : {false, true}) {
      game.Open("SettingsPopup");
      game.Tap("SettingsPopup/close");
      hasFailed ? game.Until("the copy has it", isCopied) : game.Advance(5);
      EXPECT_EQ(isCopied(), hasFailed);
    }
    const int64_t version = SharedCloud::Progress("1", "GameOtherStringData").version;
    game.Open("SettingsPopup");
    game.Tap("SettingsPopup/close");
    game.Advance(5);
    EXPECT_EQ(SharedCloud::Progress("1", "GameOtherStringData").version, version);

    // Two answers are lost, and nothing else changes afterwards.
    game.Cloud().FailNext("Transact", 2);
    AddCoins(30);
    game.Until(
        "the copy has the coins",
        [&] {
          return SharedCloud::Progress("1", "GlobalData")["CoinsStorage"].Int() == game.Prefs().GetInt("CoinsStorage");
        },
        30);

    // The player claims unlimited lives in a window that stays open, and then some more. Both must be saved.
    const auto records = [] { return SharedCloud::Progress("1", "GameModelData"); };
    for (int claim = 0; claim < 2; ++claim) {
      const int64_t before = records().version;
      UnlimitedTypeManager::Instance->Activate(UnlimitedTypeEnum::Life, 900);
      game.Until("the copy has them", [&] { return records().version > before; });
      EXPECT_NE(SharedCloud::Text("UserGameProgressData/1/Data/GameModelData").find("Unlimited-Life"),
                std::string::npos);
    }

    const auto freeGames = [] { return SharedCloud::Progress("1", "GlobalData")["GivenOnce"].Text(); };
    ASSERT_EQ(freeGames().find("SecretHatRun"), std::string::npos);
    game.Cloud().FailNext("Transact");
    SecretHat::UseFreePlay();
    game.Advance(4);
    ASSERT_EQ(freeGames().find("SecretHatRun"), std::string::npos);
    game.Open("SettingsPopup");
    game.Tap("SettingsPopup/close");
    game.Until("the next save has it", [&] { return freeGames().find("SecretHatRun") != std::string::npos; });
    Payouts::NoteClaimed("Another", Payouts::Round::Today(), {});
    game.Until("the copy has the next", [&] { return freeGames().find("Another") != std::string::npos; });

    game.Advance(5);
    const int64_t saved = records().version;
    game.Open("SettingsPopup");
    game.Tap("SettingsPopup/close");
    game.Advance(5);
    EXPECT_EQ(records().version, saved);
  });
}

TEST(TwoDevices, AfterALostSaveTheNextOneHasTheRoomToo) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Player().Level(12).With("NotificationAllowedLevel", 99)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    AddCoins(10);
    game.Advance(7);
    game.Prefs().Set("E_1_T_7", std::string(R"({"T_ID":7})"));
    game.Cloud().FailNext("Transact");
    Container::Process().Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(5);
    AddCoins(10);
    game.Advance(5);
    EXPECT_TRUE(SharedCloud::Progress("1", "GameChoiceScrollData").Has("ScrollData_E_1_T_7"));

    // Now nothing else changes, as after a story scene.
    game.Prefs().Set("E_1_T_10", std::string(R"({"T_ID":10})"));
    game.Cloud().FailNext("Transact", 2);
    Container::Process().Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Until(
        "it is saved again",
        [] { return SharedCloud::Progress("1", "GameChoiceScrollData").Has("ScrollData_E_1_T_10"); }, 30);

    // The player has done some tasks without a network. When it comes back, it is weak at first.
    game.SetOnline(false);
    game.Prefs().Set("E_1_T_12", std::string(R"({"T_ID":12})"));
    for (int task = 0; task < 5; ++task) {
      Container::Process().Get<IFirebaseDataSave>()->WriteChoiceScrollDataToServer();
      game.Advance(70);
    }
    game.Cloud().FailNext("Transact", 2);
    game.SetOnline(true);
    game.Until(
        "it is saved soon after that",
        [] { return SharedCloud::Progress("1", "GameChoiceScrollData").Has("ScrollData_E_1_T_12"); }, 30);

    // The player has just updated the game. The old version didn't remember that a save had been lost.
    game.Advance(5);
    game.Prefs().Set("E_1_T_11", std::string(R"({"T_ID":11})"));
    Preferences::Delete("IsCloudMergeUnsaved");
    AddCoins(10);
    game.Advance(5);
    EXPECT_TRUE(SharedCloud::Progress("1", "GameChoiceScrollData").Has("ScrollData_E_1_T_11"));
  });
}

TEST(TwoDevices, FurnitureIsSavedAlsoIfTheGameIsKilledBeforeTheAnswer) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Player().Level(12).With("NotificationAllowedLevel", 99));
  const auto savedRoom = [] { return SharedCloud::Progress("1", "MapData")["MapArea_1"].Text(); };
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    GuestStage stage(game);
    stage.Choose("main", {0});
    game.Advance(10);
    ASSERT_EQ(savedRoom(), game.Prefs().GetText("Map1_Area_1"));
    game.Cloud().SetDelay(2);
    MakeOverUIButtonsManager::instance->RoomButtonClicked();
    stage.UntilPanel();
    stage.Pick(0, 1);
    stage.Confirm();
    game.Advance(0.5);
    ASSERT_NE(savedRoom(), game.Prefs().GetText("Map1_Area_1"));
    game.Kill();
  });
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Until("the room is saved", [&] { return savedRoom() == game.Prefs().GetText("Map1_Area_1"); }, 30);
  });
}

// On a slow network, the player changes the room again before the first change is saved.
TEST(TwoDevices, ASaveIsRepeatedAfterAKillAlsoIfTheOneBeforeItWasAnswered) {
  const auto isSaved = [](const char* choice) {
    return SharedCloud::Progress("1", "GameChoiceScrollData").Has(Concat("ScrollData_", choice));
  };
  for (const bool areOnlyLooksSaved : {false, true}) {
    const SharedCloud cloud;
    const PlayOptions phone = cloud.On("phone", Player().Level(12));
    Play(phone, [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      game.Advance(10);
      game.Cloud().SetDelay(2);
      IFirebaseDataSave& cloudSave = *Container::Process().Get<IFirebaseDataSave>();
      bool isAnswered = false;
      game.Prefs().Set("E_1_T_10", std::string(R"({"T_ID":10})"));
      cloudSave.WriteAllLocalDataToServer({Forever(), [&](bool hasWorked) { isAnswered = hasWorked; }});
      game.Advance(3);
      game.Prefs().Set("E_1_T_11", std::string(R"({"T_ID":11})"));
      areOnlyLooksSaved ? cloudSave.WriteLooksToServer() : void(cloudSave.WriteAllLocalDataToServer());
      game.Until("the first save is answered", [&] { return isAnswered; });
      game.Advance(0.1);
      ASSERT_TRUE(isSaved("E_1_T_10"));
      ASSERT_FALSE(isSaved("E_1_T_11"));
      game.Kill();
    });
    Play(phone, [&](Game& game) {
      GameSteps::GoHome(game);
      game.Until("the second save is repeated", [&] { return isSaved("E_1_T_11"); }, 30);
    });
  }
}

// The task's stars were paid before its countdown. So no balance changes when the task ends, which would trigger a
// save.
TEST(TwoDevices, ATaskThatHasWaitedForItsCountdownIsInTheCopyWithItsScene) {
  constexpr int kFloorTiles = 22;
  const SharedCloud cloud;
  const DataFolder player =
      Player().Level(30).With("NotificationAllowedLevel", 99).Prepare([] { Story::StartAt(kFloorTiles); });
  Play(cloud.On("tablet", player), [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    ASSERT_EQ(Story::PayNext(game), kFloorTiles);
    Story::WatchScenes(game);
    game.Tap("TimedTaskPopup/close");
    // Another device has saved the end of the countdown. That changes only the document with the records.
    Fields copy = SharedCloud::Progress("1", "GameModelData").GetFields();
    copy.begin()->second = copy.begin()->second.Text() + " ";
    DocumentClient& other = CloudServices::Current().OtherClient(std::nullopt);
    other.At("UserGameProgressData/1/Data/GameModelData").Set(copy).Then(Forever(), [](CloudResult) {});
    game.Background(3600);
    game.Advance(7);
    Story::Pay(game, kFloorTiles);
    game.Advance(5);

    copy = SharedCloud::Progress("1", "GameModelData").GetFields();
    const auto records = KovrinLocalDataStorage::ReadCloudSave(copy.begin()->second.Text());
    ASSERT_TRUE(records);
    std::map<int, TaskStateEnum> states;
    for (const auto& [id, quest] : records->Quests->Quests) {
      for (const KovrinTaskItemData& task : quest.Tasks) states[task.TaskId] = TaskStateEnum(task.TaskState);
    }
    EXPECT_EQ(states[kFloorTiles], TaskStateEnum::Completed);
    EXPECT_NE(SharedCloud::Text("UserGameProgressData/1/Data/GameOtherStringData").find("ScenesToWatch"),
              std::string::npos);
  });
}

TEST(TwoDevices, ALevelWonWithoutANetworkIsInTheCopyOnceThereIsOne) {
  const auto waitForLevel = [](Game& game, int level) {
    const auto copied = [=] { return SharedCloud::Progress("1", "GlobalData")["Level"].Int() == level; };
    game.Until("the copy has the level", copied, 10);
  };
  for (const bool isKilled : {false, true}) {
    const SharedCloud cloud;
    const PlayOptions phone = cloud.On("phone", Player().Level(12).With("NotificationAllowedLevel", 99));
    Play(phone, [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      waitForLevel(game, 12);
      game.SetOnline(false);
      WinLevel(game, 12);
      const int harvest = game.Prefs().GetInt(DBKeys::HarvestCurrentProgress) + 7;
      game.Prefs().Set(DBKeys::HarvestCurrentProgress, harvest);
      if (isKilled) return game.Kill();
      game.SetOnline(true);
      waitForLevel(game, 13);
      const auto hasHarvest = [&] {
        return game.Cloud().Peek("FBLeaderBoardNew/LeaderBoard/LBData/1")["HarvestCurrentProgress"].Int() == harvest;
      };
      game.Until("his record has the harvest", hasHarvest, 10);
    });
    if (!isKilled) continue;
    Play(phone, [&](Game& game) {
      GameSteps::GoHome(game);
      waitForLevel(game, 13);
    });
  }
}

TEST(TwoDevices, WhoOpensTheGameWithoutANetworkFindsTheOthersLevelOnceThereIsOne) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Player().Level(12).With("NotificationAllowedLevel", 99));
  Play(phone, [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
  });
  Play(cloud.On("tablet", Player().Level(2).With("NotificationAllowedLevel", 99)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    WinLevel(game, 12);
  });
  Play(phone, [](Game& game) {
    game.SetOnline(false);
    GameSteps::GoHome(game);
    game.Advance(5);
    ASSERT_EQ(game.Prefs().GetInt("Level"), 12);
    game.SetOnline(true);
    game.Until("the tablet's level", [&] { return game.Prefs().GetInt("Level") == 13; }, 10);
  });
}

TEST(TwoDevices, WhoStartsTheGameAfterPlayingOnTheOtherLoadsItOnce) {
  const struct {
    float delay;
    bool hasWon;
    int loads;
  } cases[] = {{0.3f, true, 1},
               {2, true, 1},
               // The main screen doesn't wait that long for the cloud save. It is loaded again when new progress
               // arrives.
               {5, true, 2},
               {5, false, 1}};
  for (const auto& each : cases) {
    const SharedCloud cloud;
    const PlayOptions tablet = cloud.On("tablet", Player().Level(12).With("NotificationAllowedLevel", 99));
    Play(tablet, [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      game.Advance(7);
      if (each.hasWon) WinElsewhere();
      game.Step(4);
      game.Kill();
    });
    Play(tablet, [&](Game& game) {
      game.Cloud().SetDelay(each.delay);
      Tracked listener;
      int loads = 0;
      Scenes::OnLoaded.Add(&listener, [&](const std::string& scene) { loads += scene == SceneNames::kMain; });
      GameSteps::GoHome(game);
      game.Advance(30);
      EXPECT_EQ(game.Prefs().GetInt("Level"), each.hasWon ? 13 : 12) << each.delay;
      EXPECT_EQ(loads, each.loads) << each.delay;
    });
  }
}

TEST(TwoDevices, TheDaysExtraLevelIsPlayedOnOneOfThem) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Player().Level(30).With("NotificationAllowedLevel", 99));
  const PlayOptions tablet = cloud.On("tablet", Player().Level(2).With("NotificationAllowedLevel", 99));
  const auto play = [](const PlayOptions& device, MyTipManager::TipStateEnum state, const char* what,
                       const std::function<void(Game&, MyTipManager&)>& body) {
    Play(device, [&](Game& game) {
      GameSteps::GoHome(game);
      if (!MyLoginManager::IsLoggedIn()) SignIn::As(game);
      game.Advance(7);
      MyTipManager& tips = *game.Get<MyTipManager>();
      tips.CheckState();
      EXPECT_EQ(tips.GetState(), state) << what;
      body(game, tips);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      // This save may be the first to find that the other device has saved too. Then both are merged.
      game.Advance(12);
    });
  };
  using enum MyTipManager::TipStateEnum;
  play(phone, Tutorial, "before", [](Game&, MyTipManager& tips) { tips.TipLevelActivated(); });
  play(tablet, Active, "offered there too", [](Game&, MyTipManager&) {});
  play(phone, Active, "played here", [](Game&, MyTipManager& tips) {
    tips.TipLevelStarted();
    tips.IncreaseTipLevel();
    AddCoins(30);
  });
  play(tablet, Cooldown, "used up there too", [](Game&, MyTipManager&) {});
}

TEST(TwoDevices, CoinsWhoseSaveAKillCutsOffAreNotCountedTwice) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Player().Level(12).Coins(1000).With("NotificationAllowedLevel", 99));
  const auto copiedCoins = [] { return SharedCloud::Progress("1", "GlobalData")["CoinsStorage"].Int(); };
  int coins = 0;
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Until("the copy is written", [&] { return copiedCoins() == game.Prefs().GetInt("CoinsStorage"); });
    game.Advance(2);
    AddCoins(300);
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Until("the copy has them", [&] { return copiedCoins() == game.Prefs().GetInt("CoinsStorage"); });
    game.Kill();
  });
  Play(cloud.On("tablet", Player().Level(2).Coins(0).With("NotificationAllowedLevel", 99)), [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    AddCoins(70);
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(1);
    std::ofstream(cloud.File("coins")) << copiedCoins();
  });
  ASSERT_TRUE(std::ifstream(cloud.File("coins")) >> coins);
  Play(phone, [&](Game& game) {
    OpenAt(game, 12);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), coins);
  });
}

TEST(TwoDevices, WhatBothSpendStaysSpentAlsoWhenASaveIsCutOff) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Player().Level(12).Coins(5000).With("NotificationAllowedLevel", 99));
  const PlayOptions tablet = cloud.On("tablet", Player().Level(2).Coins(0).With("NotificationAllowedLevel", 99));
  int coins = 0;
  const auto play = [&](const PlayOptions& device, int change, bool isCutOff) {
    Play(device, [&](Game& game) {
      OpenAt(game, 2);
      AddCoins(change);
      if (!isCutOff) return game.Advance(1);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Until("the copy has it", [&] {
        return SharedCloud::Progress("1", "GlobalData")["CoinsStorage"].Int() == game.Prefs().GetInt("CoinsStorage");
      });
      game.Kill();
    });
  };
  const auto noteCoins = [&](Game& game) { std::ofstream(cloud.File("coins")) << game.Prefs().GetInt("CoinsStorage"); };
  for (const PlayOptions& device : {phone, tablet}) {
    Play(device, [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      noteCoins(game);
    });
  }
  std::ifstream(cloud.File("coins")) >> coins;
  play(phone, -300, false);
  play(tablet, -70, false);
  play(phone, 20, true);
  play(phone, -5, false);
  play(tablet, -1000, false);
  for (const PlayOptions& device : {phone, tablet, phone}) {
    Play(device, [&](Game& game) {
      OpenAt(game, 2);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(2);
      noteCoins(game);
    });
  }
  int left = 0;
  std::ifstream(cloud.File("coins")) >> left;
  EXPECT_EQ(left, coins - 300 - 70 + 20 - 5 - 1000);
}

// In the first case, the player has begun a new game on the phone before opening the tablet. In the second case, the
// tablet was signed out before the deletion.
TEST(TwoDevices, ADeletedPlayerDoesNotComeBackFromTheOther) {
  for (const bool isSignedOut : {false, true}) {
    SCOPED_TRACE(isSignedOut);
    const SharedCloud cloud;
    const PlayOptions tablet = cloud.On("tablet", Player().Level(12).Coins(3000).With("NotificationAllowedLevel", 99));
    Play(tablet, [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      if (!isSignedOut) return;
      MyLoginManager::Instance->Sign_OutFromGoogle({});
      game.Until("he is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
    });
    Play(cloud.On("phone", Player().Level(2)), [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      game.Open("DataDeleteConfirmPanel");
      game.Tap("confirm");
      SignIn::AwaitRestart(game);
      EXPECT_EQ(SharedCloud::CountProgress("1"), 0);
      if (isSignedOut) return;
      GameSteps::GoHome(game);
      SignIn::As(game);
      EXPECT_EQ(game.Prefs().GetText("UserUniqueIDForDataSave"), "2");
    });
    Play(tablet, [&](Game& game) {
      game.Begin();
      game.UntilPopup("SaveTroublePopup", 60);
      EXPECT_TRUE(game.Shows(Terms::Get("account.deleted")));
      game.Tap("SaveTroublePopup/close");
      SignIn::AwaitRestart(game);
      GameSteps::GoHome(game);
      EXPECT_EQ(game.Prefs().GetInt("Level"), 1);
      EXPECT_FALSE(CurrentUser::IsCurrentUserLoaded());
      SignIn::As(game);
      EXPECT_EQ(game.Prefs().GetText("UserUniqueIDForDataSave"), "2");
      EXPECT_EQ(game.Prefs().GetInt("Level"), 1);
      EXPECT_LT(game.Prefs().GetInt("CoinsStorage"), 200);
      EXPECT_EQ(SharedCloud::CountProgress("1"), 0);
      EXPECT_FALSE(game.Cloud().Peek("FBLeaderBoardNew/LeaderBoard/LBData/1").IsFound());
    });
  }
}

TEST(TwoDevices, ACopyThatTheServerHasLostComesBackFromTheDevice) {
  Play({.data = Player().Level(12).Coins(3000).With("NotificationAllowedLevel", 99)}, [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    AddCoins(-1000);
    game.Advance(5);
    for (const char* const name : {"GlobalData", "GameModelData", "MapData", "GameOtherIntData"})
      CloudServices::Current().OtherClient(std::nullopt).At(Concat("UserGameProgressData/1/Data/", name)).Delete();
    game.Advance(1);
    EXPECT_LT(SharedCloud::CountProgress("1"), 7);
    game.Background(120);
    game.Until("the copy is back", [] { return SharedCloud::CountProgress("1") == 7; }, 60);
    EXPECT_TRUE(MyLoginManager::IsLoggedIn());
    EXPECT_EQ(SharedCloud::Progress("1", "GlobalData")["CoinsStorage"].Int(), game.Prefs().GetInt("CoinsStorage"));
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 2000);
  });
}

TEST(TwoDevices, AHarvestPrizeThatBothHaveClaimedIsInTheWalletOnce) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Player().Level(30).Coins(1000).With("NotificationAllowedLevel", 99));
  const PlayOptions tablet = cloud.On("tablet", Player().Level(30).Coins(0).With("NotificationAllowedLevel", 99));
  for (const PlayOptions& device : {phone, tablet, phone}) {
    Play(device, [](Game& game) {
      GameSteps::GoHome(game);
      if (!MyLoginManager::IsLoggedIn()) SignIn::As(game);
      game.Advance(7);
    });
  }
  for (const PlayOptions& device : {tablet, phone}) {
    Play(device, [&](Game& game) {
      GameSteps::GoHome(game);
      game.SetOnline(false);
      const int before = game.Prefs().GetInt("CoinsStorage");
      game.Prefs().Set(DBKeys::HarvestCurrentProgress, 40);
      HarvestTrack::Claim(HarvestTrack::kMain, {});
      game.Advance(1);
      EXPECT_GT(game.Prefs().GetInt("CoinsStorage"), before);
      std::ofstream(cloud.File("coins")) << game.Prefs().GetInt("CoinsStorage");
    });
  }
  for (const PlayOptions& device : {tablet, phone, tablet}) {
    Play(device, [&](Game& game) {
      GameSteps::GoHome(game);
      game.Advance(10);
      EXPECT_EQ(Concat(game.Prefs().GetInt("CoinsStorage")), ReadWholeFile(cloud.File("coins")).value_or(""));
    });
  }
}

}  // namespace
