#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/leave/LevelExit.h"
#include "game/meta/makeover/episodes/MakeOverUIButtonsManager.h"
#include "game/services/accounts/AccountWait.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "tests/driver/GuestStage.h"
#include "tests/game/services/accounts/OtherDevice.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/SignIn.h"
#include "tools/driver/Story.h"

namespace {

// In these tests, the player plays on another device while the game is open here.

TEST(TwoOpenGames, AWinIsInTheCopyBeforeHeIsHomeAlsoIfTheOtherHasSavedMeanwhile) {
  const SharedCloud cloud;
  Play(cloud.On("tablet", Player().Level(12).Coins(1000).With("NotificationAllowedLevel", 99)), [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    GameSteps::EnterLevel(game, 12);
    PlayElsewhere(0);
    game.Advance(1);
    AutoPlay::Win(game);
    game.UntilPopup("LevelSuccessPopup", 120);
    game.Advance(5);
    const Fields copy = SharedCloud::Progress("1", "GlobalData").GetFields();
    EXPECT_EQ(copy.at("Level").Int(), 13);
    EXPECT_EQ(copy.at("CoinsStorage").Int(), game.Prefs().GetInt("CoinsStorage"));
    EXPECT_GT(copy.at("CoinsStorage").Int(), 1050) << "that of both";
    game.Tap("LevelSuccessPopup/continue");
    OpenAt(game, 13);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), copy.at("CoinsStorage").Int());
  });
}

TEST(TwoOpenGames, AGameThatLiesOpenTakesTheOthersLevelByItselfAndWithOneRestart) {
  const struct {
    const char* what;
    std::function<void(Game&)> leave;
    std::function<void(Game&)> comeBack;
  } cases[] = {
      {"on the main screen", [](Game& game) { game.Advance(1); }, [](Game&) {}},
      {"on the main screen, and his device cannot read at first", [](Game& game) { game.Cloud().FailNext("Get", 2); },
       [](Game&) {}},
      {"with a window",
       [](Game& game) {
         game.Tap("bottom/play");
         game.Advance(31);
       },
       [](Game&) {}},
      {"in the background for a moment, with a window",
       [](Game& game) {
         game.Tap("bottom/play");
         game.SetInBackground(true);
       },
       [](Game& game) { game.SetInBackground(false); }},
      {"in the background, and the network comes back after him",
       [](Game& game) {
         game.SetInBackground(true);
         game.SetOnline(false);
         game.Advance(600);
       },
       [](Game& game) {
         game.SetInBackground(false);
         game.Advance(1);
         game.Cloud().SetDelay(0.5);
         game.SetOnline(true);
       }},
      {"on the board of that level, which he then gives up", [](Game& game) { GameSteps::EnterLevel(game, 12); },
       [](Game&) { LevelExit::GiveUp(); }},
      {"in the background, at the window for a retry of that level",
       [](Game& game) {
         GameSteps::EnterLevel(game, 12);
         LevelExit::GiveUp();
         game.UntilPopup("LevelEnterPopup");
         game.Advance(5);
         game.SetInBackground(true);
         game.Advance(600);
       },
       [](Game& game) { game.SetInBackground(false); }},
  };
  for (const auto& each : cases) {
    const SharedCloud cloud;
    Play(cloud.On("tablet", Player().Level(12).Coins(1000).With("NotificationAllowedLevel", 99)), [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      game.Advance(7);
      const int coins = game.Prefs().GetInt("CoinsStorage");
      Tracked listener;
      int restarts = 0;
      Scenes::OnLoaded.Add(&listener, [&](const std::string& scene) { restarts += scene == SceneNames::kWelcome; });
      each.leave(game);
      WinElsewhere();
      each.comeBack(game);
      game.Until(each.what, [&] { return game.Prefs().GetInt("Level") == 13; }, 15);
      game.Advance(40);
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), coins + 50) << each.what;
      EXPECT_EQ(restarts, 1) << each.what;
      EXPECT_THAT(GameSteps::OpenPopups(), testing::Each("BoosterClaimMainPopup")) << each.what;
      const int64_t version = SharedCloud::Progress("1", "GlobalData").version;
      game.Advance(60);
      EXPECT_EQ(SharedCloud::Progress("1", "GlobalData").version, version) << each.what << ": it keeps writing";
    });
  }
}

TEST(TwoOpenGames, ASyncDoesNotCutOffALevelOrATileGameThatIsJustOpening) {
  const SharedCloud cloud;
  Play(cloud.On("tablet", Player().Level(12).With("NotificationAllowedLevel", 99)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    const auto returnAfterAWinElsewhere = [&](float delay) {
      game.SetInBackground(true);
      WinElsewhere();
      game.Advance(300);
      game.Cloud().SetDelay(delay);
      game.SetInBackground(false);
    };
    GameSteps::GoHome(game);
    returnAfterAWinElsewhere(1.5);
    game.Tap("tileGame");
    game.Advance(10);
    EXPECT_EQ(Scenes::Active().Name(), "Game");

    game.Cloud().SetDelay(0);
    OpenAt(game, 13);
    game.Tap("bottom/play");
    game.Advance(1);
    // The other device's save is noticed while the curtain closes over the main screen.
    returnAfterAWinElsewhere(0.5);
    game.Tap("LevelEnterPopup/play");
    game.Advance(10);
    EXPECT_EQ(Scenes::Active().Name(), SceneNames::kLevel);
  });
}

TEST(TwoOpenGames, AWinOnASlowNetworkBringsTheOthersProgressToTheMainScreenToo) {
  const SharedCloud cloud;
  Play(cloud.On("tablet", Player().Level(12).With("NotificationAllowedLevel", 99)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    GameSteps::EnterLevel(game, 12);
    PlayElsewhere(12);
    game.Advance(1);
    AutoPlay::Win(game);
    game.Cloud().SetDelay(5);
    game.UntilPopup("LevelSuccessPopup", 120);
    game.Tap("LevelSuccessPopup/continue");
    game.UntilScene(SceneNames::kMain);
    game.Until("the other's level", [&] { return game.Prefs().GetInt("Level") == 24; });
    // The game restarts. Otherwise the main screen would lack what belongs to these levels.
    game.UntilScene(SceneNames::kPreloader, 20);
  });
}

TEST(TwoOpenGames, ASilentServerDoesNotBlockTheMainScreenAgainAndAgain) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Player().Level(12).With("NotificationAllowedLevel", 99)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    GameSteps::GoHome(game);
    game.Open("SettingsPopup");
    WinElsewhere();
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 10);
    game.Until("the save finds the other's level", &DataSaveWithoutLogin::IsCloudSaveUnread);
    game.Cloud().FailNext("Get", 99);
    game.Tap("SettingsPopup/close");
    for (int frame = 0; frame < 1200; ++frame) {
      game.Step();
      ASSERT_FALSE(AccountWait::IsAny());
    }
    game.Cloud().FailNoMore();
    game.Until("the other's level", [&] { return game.Prefs().GetInt("Level") == 13; }, 60);
  });
}

TEST(TwoOpenGames, ASlowCloudBlocksTheMainScreenOnlyUntilTheOthersCoinsAreRead) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Player().Level(12).Coins(100).With("NotificationAllowedLevel", 99)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    GameSteps::GoHome(game);
    const int coins = game.Prefs().GetInt(DBKeys::CoinStorage);
    PlayElsewhere(0, 50);
    game.Cloud().SetDelay(3);
    int blocked = 0;
    for (int tenth = 0; tenth < 250; ++tenth, game.Advance(0.1)) blocked += AccountWait::IsAny();
    EXPECT_NEAR(blocked, 30, 2);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::CoinStorage), coins + 50);
    EXPECT_FALSE(DataSaveWithoutLogin::IsFullSaveOwed());
  });
}

// While the player furnishes the room, the other game's coins aren't merged, so no full save is possible.
TEST(TwoOpenGames, FurnitureIsSavedAtOnceAlsoIfTheOtherHasSavedCoinsMeanwhile) {
  const SharedCloud cloud;
  Play(cloud.On("tablet", Player().Level(12).With("NotificationAllowedLevel", 99)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    GuestStage stage(game);
    stage.Choose("main", {0});
    game.Advance(10);
    MakeOverUIButtonsManager::instance->RoomButtonClicked();
    stage.UntilPanel();
    PlayElsewhere(0);
    game.Advance(1);
    for (const int option : {1, 2}) {
      const std::string before = game.Prefs().GetText("Map1_Area_1");
      stage.Pick(0, option);
      game.Advance(1);
      EXPECT_NE(game.Prefs().GetText("Map1_Area_1"), before);
      EXPECT_EQ(SharedCloud::Progress("1", "MapData")["MapArea_1"].Text(), game.Prefs().GetText("Map1_Area_1"));
    }
  });
}

TEST(TwoOpenGames, SyncedLevelWaitsWhileThePlayerIsBusy) {
  const SharedCloud cloud;
  const DataFolder player =
      Player().Level(12).With("NotificationAllowedLevel", 99).WithAds().Prepare([] { Story::StartAt(6); });
  Play(cloud.On("tablet", player), [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(7);
    for (const char* const button : {"views/roomView", "topLeft/profile"}) {
      const int level = game.Prefs().GetInt("Level");
      game.Tap(button);
      game.Advance(1);
      WinElsewhere();
      game.Advance(15);
      EXPECT_EQ(game.Prefs().GetInt("Level"), level) << button;
      game.Back();
      game.Until(button, [&] { return game.Prefs().GetInt("Level") == level + 1; }, 15);
      game.Advance(3);
      GameSteps::GoHome(game);
    }

    // On a phone, the game may sleep while the store is open.
    for (const bool sleeps : {false, true}) {
      const int level = game.Prefs().GetInt("Level");
      game.Open("Shop_PopUp");
      game.Tap("coins1/buy");
      game.Until("the store asks", [&] { return game.Find("yes"); });
      game.SetInBackground(sleeps);
      WinElsewhere();
      game.Advance(65);
      game.SetInBackground(false);
      EXPECT_TRUE(game.IsPopupOpen("Shop_PopUp"));
      game.Tap("no");
      game.Advance(5);
      game.Tap("ShopPurchaseFailedPopUp/yes");
      game.Until("the store", [&] { return game.Prefs().GetInt("Level") == level + 1; }, 60);
      game.Advance(3);
      GameSteps::GoHome(game);
    }

    game.Open("FreeCoinsPopup");
    game.Tap("ladder/watch");
    game.SetInBackground(true);
    WinElsewhere();
    game.Advance(65);
    game.SetInBackground(false);
    game.Advance(40);
    EXPECT_TRUE(game.IsPopupOpen("FreeCoinsPopup"));
    const int coins = game.Prefs().GetInt("CoinsStorage");
    game.Tap("edges/close");
    game.Advance(1);
    EXPECT_GT(game.Prefs().GetInt("CoinsStorage"), coins);
    game.Back();
    game.Until("the video", [&] { return game.Prefs().GetInt("Level") == 17; }, 15);
  });
}

}  // namespace
