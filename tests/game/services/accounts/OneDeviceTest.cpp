#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "game/core/guards/MyDiskUtilities.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/Switches.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/signin/AbsentPlayers.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/SignIn.h"

// A family's tablet: several players sign in on one device.

namespace {

// Expects that the start screen waits for the player's progress while the cloud can't be reached. It must offer no way
// into a new game.
void ExpectToWait(Game& game) {
  game.Advance(20);
  EXPECT_TRUE(game.Find("aboveBanner/awaited"));
  EXPECT_FALSE(game.Find("start") || game.Find("safe/signIn"));
}

void FinishSignIn(Game& game) {
  game.Until("he is signed in", [] { return MyLoginManager::IsLoggedIn(); }, 90);
  SignIn::AwaitRestart(game);
  game.Prefs().Set("NotificationAllowedLevel", 99);
  GameSteps::GoHome(game);
}

TEST(OneDevice, TwoPlayersInTurnEachFindTheirOwn) {
  const SharedCloud cloud;
  const auto play = [&](const std::string& device, int level, int coins, int person) {
    Play(cloud.On(device, Player().Level(level).Coins(coins).With("NotificationAllowedLevel", 99)), [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game, person);
    });
  };
  const auto expect = [](Game& game, int level, const std::string& id) {
    EXPECT_EQ(game.Prefs().GetInt("Level"), level);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), id);
    EXPECT_EQ(game.Prefs().GetText("Language"), "de");
    EXPECT_EQ(game.Prefs().GetText("settings_Vibration"), "false");
  };
  // Changes that the cloud save doesn't have, because they happen after the sign-out. The player must find them again
  // after signing in on this device.
  const auto today = [] { return GameUtilities::Now().ToText("yyyy-MM-dd"); };
  const std::pair<const char*, Preferences::Value> events[] = {{"InAppRatingIsDone", "True"},
                                                               {"GranyMissionCurrentLevel", 3},
                                                               {"GranyMissionCurrentProgress", 7},
                                                               {"CarRaceEvent_IsClaimed", 1},
                                                               {"BoosterHarvestCurrentLevelProgress12", 24},
                                                               {"EventPaymentsFrom", "[\"Spinner\"]"},
                                                               {"StarterPackPopupShow", 1},
                                                               {"StarterPackLevelInverval", 99}};
  play("phone", 30, 70, 0);
  const PlayOptions tablet = cloud.On("tablet", Player().Level(12).Coins(5000).With("NotificationAllowedLevel", 99));
  Play(tablet, [&](Game& game) {
    const auto signOut = [&] {
      game.Open("SettingsPopup");
      game.Tap("signIn/googleOut");
      game.Tap("MiniLoginPopup/signOut");
      game.Until("he is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
      EXPECT_FALSE(CurrentUser::IsCurrentUserLoaded());
      game.Advance(4);
      game.Tap("MiniLoginPopup/close");
      game.Tap("SettingsPopup/close");
    };
    GameSteps::GoHome(game);
    GameSteps::SetLanguage("de");
    DBKeys::Vibration.Set(false);
    SignIn::As(game, 1);
    expect(game, 12, "2");
    signOut();
    LifeManager::Instance->SpendLife(3, 0, 12);
    Preferences::Set("DailyHuntDateKey", today());
    for (const auto& [key, value] : events) Preferences::Set(key, value);
    UserFiles::Write("save", R"({"gameTime":7})");
    SignIn::Begin(game, 0);
    FinishSignIn(game);
    for (const auto& [key, value] : events) {
      // The starter offer has been shown to the other player too.
      if (key != std::string_view("StarterPackPopupShow")) EXPECT_NE(Preferences::Get(key), value) << key;
    }
    expect(game, 30, "1");
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 70);
    EXPECT_EQ(LifeManager::Instance->GetLife(), 5);
    signOut();
    game.Background(31 * 60);
    SignIn::Begin(game, 1);
    game.Until("the device is cleared", [] { return MyLoginManager::IsSignInAwaited(); });
    game.SetOnline(false);
    ExpectToWait(game);
    game.Kill();
  });
  Play(tablet, [&](Game& game) {
    game.SetOnline(false);
    ExpectToWait(game);
    game.Cloud().FailNext("Get", 99);
    game.SetOnline(true);
    ExpectToWait(game);
    game.Cloud().FailNoMore();
    FinishSignIn(game);
    expect(game, 12, "2");
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 5000);
    // The player had spent three lives, and one has come back since.
    EXPECT_EQ(LifeManager::Instance->GetLife(), 3);
    EXPECT_EQ(game.Prefs().GetText("DailyHuntDateKey"), today());
    for (const auto& [key, value] : events) EXPECT_EQ(Preferences::Get(key), value) << key;
    EXPECT_EQ(UserFiles::Read("save"), R"({"gameTime":7})");
  });
}

TEST(OneDevice, PurchasesOfANewGameGoToTheNextSignedInPlayer) {
  Play({.data = Player().Level(12).Coins(500).With("NotificationAllowedLevel", 99)}, [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    MyLoginManager::Instance->Sign_OutFromGoogle({});
    game.Until("he is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
    EXPECT_TRUE(AbsentPlayers::Store("1") && AbsentPlayers::Store("99"));
    game.Cloud().SeedText(R"({"UniqueIDPlatformRoot/99": {}})");
    Container::Process().Get<DataDeletion>()->ClearDevice();
    game.Prefs().Set("NotificationAllowedLevel", 99);
    GameSteps::GoHome(game);
    const int coins = game.Prefs().GetInt("CoinsStorage");
    StandIns::AnswerNext("Purchases.Buy", "buy");
    Purchases::Current().Buy("bundle.1");
    game.Until("the coins are paid", [&] { return game.Prefs().GetInt("CoinsStorage") > coins; });
    const int bought = game.Prefs().GetInt("CoinsStorage") - coins;
    game.Advance(3);
    SignIn::Begin(game);
    FinishSignIn(game);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 12);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 500 + bought);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::NoAds_PurchasedKey), 1);
    game.Until("he has the lives too",
               [] { return DataStoreManager::GetAmount(RewardableItemEnum::Unlimited_Life) > 50; });
    game.Advance(5);
    EXPECT_FALSE(AbsentPlayers::IsAny()) << "one has been deleted elsewhere";
    EXPECT_EQ(SharedCloud::Progress("1", "GlobalData")["CoinsStorage"].Int(), 500 + bought);
  });
}

TEST(TwoPlayers, FullDiskPreventsAPlayerSwitch) {
  Play({.data = SignedIn(Player().Level(12).Coins(5000), "2")}, [](Game& game) {
    game.Cloud().SeedText(SharedCloud::kHazel);
    GameSteps::GoHome(game);
    MyDiskUtilities::AllocateBufferFileInternal(0);
    UserFiles::PretendFreeSpace(1000);
    game.Open("SettingsPopup");
    game.Tap("signIn/googleOut");
    game.Tap("MiniLoginPopup/signOut");
    game.Until("he is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
    game.Advance(4);
    game.Tap("MiniLoginPopup/close");
    game.Tap("SettingsPopup/close");
    SignIn::Begin(game, 0);
    game.Advance(5);
    EXPECT_FALSE(MyLoginManager::IsSignInAwaited());
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 5000);
    EXPECT_EQ(game.Prefs().GetText("UserUniqueIDForDataSave"), "2");
  });
}
}  // namespace
