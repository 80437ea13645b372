#include "tools/driver/SignIn.h"

#include <gmock/gmock.h>

#include "engine/device/PasswordDialog.h"
#include "engine/device/System.h"
#include "engine/input/InputFeed.h"
#include "engine/run/Device.h"
#include "engine/time/Routine.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Terms.h"
#include "engine/web/FakeWeb.h"
#include "game/core/store/DBKeys.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/screens/LoginButtonsCallsInSettings.h"
#include "game/services/accounts/screens/SignInButtonsManager.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/signin/MyGoogleSignInScript.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/facebookLoginScript.h"
#include "game/services/shelf/LogOutApple.h"
#include "game/services/shelf/UpdateSignInButtonScript.h"
#include "game/shell/guards/SaveTroubleNotice.h"
#include "game/shell/screens/StoredProfile.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/game/services/accounts/SharedCloud.h"

namespace {

constexpr char kUniqueId[] = "UserUniqueIDForDataSave";

void AwaitAnswer(Game& game) {
  game.Until("the flow has answered", [] { return !MyLoginManager::Instance->IsBusy(); }, 60);
}

// Whatever has happened during the sign-in, the next save of this new device must not lower Hazel's progress in the
// cloud save.
void ExpectCopySurvivesASave(Game& game) {
  game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
  game.Advance(0.5);
  EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["Level"].Int(), 30);
  EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["CoinsStorage"].Int(), 5000);
  if (MyLoginManager::IsLoggedIn()) EXPECT_EQ(game.Prefs().GetInt("Level"), 30);
}

TEST(SignIn, OnlyAFlagOfExactlyOneCounts) {
  Play({.data = Player()}, [](Game& game) {
    for (const char* const flag : {"IsLoggedInWithGoogle", "IsLoggedInWithApple", "IsLoggedInWithFB"}) {
      game.Prefs().Set(flag, 1);
      EXPECT_TRUE(MyLoginManager::IsLoggedIn());
      game.Prefs().Set(flag, 2);
      EXPECT_FALSE(MyLoginManager::IsLoggedIn());
    }
  });
}

TEST(SignIn, TabLeadsThroughTheFieldsOfTheForm) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    PasswordDialog::Open({});
    game.Advance(1);
    game.Tap("SignIn/name");
    for (const char* const word : {"hazel", "secret"}) {
      InputFeed::Type(word);
      InputFeed::PressKey(Key::Tab);
    }
    game.Step();
    EXPECT_EQ(game.Find("SignIn/name")->Get<InputField>()->GetText(), "hazel");
    EXPECT_EQ(game.Find("SignIn/password")->Get<InputField>()->GetText(), "secret");
    EXPECT_TRUE(game.Find("SignIn/name")->Get<InputField>()->IsFocused()) << "the third is for new accounts";
  });
}

TEST(SignIn, TheIdIsTheAccountsElseTheDevicesElseANewOne) {
  const struct {
    const char* what;
    std::string stored, device, account, id, accounts;
    bool hasSwitched = false;
  } cases[] = {
      {"a second device", "", "tablet", "hazel@example.com", "57", R"(["hazel@example.com"])"},
      {"a second account", "57", "old phone", "new@example.com", "57", R"(["hazel@example.com","new@example.com"])"},
      {"a new installation", "", "old phone", "new@example.com", "57", R"(["hazel@example.com","new@example.com"])"},
      {"the device's earlier id", "60", "old phone", "new@example.com", "60", R"(["new@example.com"])"},
      {"another id", "60", "tablet", "hazel@example.com", "57", R"(["hazel@example.com"])", true},
      {"the very first", "", "watch", "new@example.com", "1", R"(["new@example.com"])"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    Play({.data = Player().With(kUniqueId, each.stored), .device = {.id = each.device}, .open = "MiniLoginPopup"},
         [&](Game& game) {
           game.Cloud().SeedText(SharedCloud::kHazel).SeedText(R"({"UniqueIDPlatformRoot/60": {"Device": "lost"}})");
           game.Step();
           std::optional<UniqueIDResult> told;
           const Promise<bool> done = FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(
               "Goolge", each.account,
               {Forever(), [&](const std::optional<UniqueIDResult>& result) { told = result; }});
           game.Until("the id is settled", [&] { return !done.IsPending(); });
           EXPECT_TRUE(*done.Value());
           EXPECT_EQ(game.Prefs().GetText(kUniqueId), each.id);
           EXPECT_EQ(FieldJson::Write(game.Cloud().Peek("UniqueIDPlatformRoot/" + each.id)["Goolge"]).ToText(),
                     each.accounts);
           EXPECT_TRUE(game.Cloud().Peek("UniqueIDPlatformRoot/57")["Apple"].Contains("elsewhere"));
           EXPECT_EQ(told.has_value(), each.hasSwitched);
           EXPECT_EQ(game.Cloud().Peek("UniqueIDPlatformRoot/60").IsFound(), !each.hasSwitched);
         });
  }
}

TEST(SignIn, WhereTwoPeoplesGamesMightBecomeOneThePlayerIsAsked) {
  using enum FirebaseUniqueIDManager::SignInConflict;
  const std::string hazel = "hazel@example.com", anew = "new@example.com";
  const struct {
    const char* what;
    std::string stored, device, platform, account;
    int level;
    FirebaseUniqueIDManager::SignInConflict conflict;
    const char* mirror = "";
  } cases[] = {
      {"a guest's first account", "", "watch", "Goolge", anew, 30, None},
      {"a guest meets his game", "", "watch", "Goolge", hazel, 6, GuestsGame},
      {"a guest at his first lessons", "", "watch", "Goolge", hazel, 5, None},
      {"a guest whose accounts were deleted", "60", "watch", "Goolge", hazel, 30, GuestsGame},
      {"his own account", "57", "tablet", "Goolge", hazel, 30, None},
      {"one more of the same provider", "57", "tablet", "Goolge", anew, 30, SharedDevice},
      {"one of another provider", "57", "tablet", "Facebook", anew, 30, SharedDevice},
      {"one that plays here already", "57", "tablet", "Goolge", anew, 30, None,
       R"([{"PlatformKey":"Goolge","PlatformValues":["new@example.com"]}])"},
      {"another player's", "61", "tablet", "Goolge", hazel, 30, AnotherPlayer},
      {"where the player was deleted", "62", "tablet", "Goolge", hazel, 30, DeletedGame,
       R"([{"PlatformKey":"Goolge","PlatformValues":["hazel@example.com"]}])"},
      {"a guest who was cut off on his way to an id", "62", "tablet", "Goolge", hazel, 30, GuestsGame},
      {"a new installation", "", "old phone", "Goolge", anew, 1, SharedDevice},
      {"another provider's in a new installation", "", "old phone", "Facebook", anew, 1, SharedDevice},
  };
  Play({.data = Player(), .open = "MiniLoginPopup"}, [&](Game& game) {
    game.Cloud().SeedText(SharedCloud::kHazel).SeedText(R"({"UniqueIDPlatformRoot/60": {"Device": "lost"},
                                                            "UniqueIDPlatformRoot/61": {"Goolge": ["ivy@example.com"]},
                                                            "UniqueIDPlatformRoot/62": {}})");
    game.Step();
    for (const auto& each : cases) {
      game.Prefs().Set(kUniqueId, each.stored);
      game.Prefs().Set("Level", each.level);
      game.Prefs().Set("EmailEntrysForDBDocument", each.mirror);
      Device device = Device::Current();
      device.id = each.device;
      Device::Change(device);
      const auto conflict = FirebaseUniqueIDManager::FindSignInConflict(each.platform, each.account);
      game.Until("the cloud has answered", [&] { return !conflict.IsPending(); });
      EXPECT_EQ(*conflict.Value(), each.conflict) << each.what;
    }
    game.Cloud().FailNext("Get");
    const auto conflict = FirebaseUniqueIDManager::FindSignInConflict("Goolge", anew);
    game.Until("the cloud has answered", [&] { return !conflict.IsPending(); });
    EXPECT_TRUE(conflict.IsRejected());
  });
}

TEST(SignIn, AnIdIsHandedOutOnlyOnceTheCounterHasMoved) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Cloud().SeedText(R"({"UniqueIDRoot/UniqueIDDoc": {"UniqueIDDocName": 57}})").FailNext("AddPlayer");
    game.Step();
    std::string ids;
    const auto ask = [&](const char* account) {
      FirebaseUniqueIDManager::GenerateAndGetUniqueId("Goolge", account).Then(Forever(), [&](const std::string& id) {
        ids += id + ",";
      });
    };
    // An account that asks again gets the same id.
    for (const char* const account : {"ann", "ann", "bob", "ann"}) ask(account);
    game.Advance(0.5);
    game.Cloud().SeedText(R"({"UniqueIDRoot/UniqueIDDoc": {"UniqueIDDocName": "many"}})");
    ask("cleo");
    game.Advance(0.5);
    EXPECT_EQ(ids, ",57,58,57,,");
  });
}

TEST(SignIn, AFailureLeavesTheCloudAsItWasAndTheButtonWorking) {
  Play({.data = Player().Level(3).With("AvtarKey", 4)}, [](Game& game) {
    game.Cloud().SeedText(SharedCloud::kHazel);
    GameSteps::GoHome(game);
    game.Tap("hud/profile");
    game.Tap("signIn/google");
    const auto expectFailure = [&] {
      game.UntilShows("We couldn't sign you in.");
      EXPECT_FALSE(MyLoginManager::IsLoggedIn() || game.Prefs().Has("Login_UserID"));
      EXPECT_EQ(game.Prefs().GetInt("AvtarKey"), 4);
      game.Cloud().FailNoMore();
      ExpectCopySurvivesASave(game);
      game.Advance(4);
    };

    game.Tap("cancel");
    expectFailure();

    const std::string accounts = SharedCloud::Text("UniqueIDPlatformRoot/57");
    game.Cloud().FailNext("Get", 99);
    SignIn::Begin(game);
    expectFailure();
    EXPECT_FALSE(game.Prefs().Has(kUniqueId));
    EXPECT_EQ(SharedCloud::Text("UniqueIDPlatformRoot/57"), accounts);
    EXPECT_EQ(SharedCloud::CountProgress("57"), 1);

    game.Cloud().FailNext("Merge");
    SignIn::Begin(game);
    expectFailure();

    game.SetOnline(false);
    game.Tap("SettingsPopup/signIn/google");
    game.UntilShows("connection!");
    game.SetOnline(true);

    SignIn::As(game);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 30);
  });
}

// How many frames a sign-in takes. In each frame, the cloud answers one request.
constexpr int kStepsOfASignIn = 7;

TEST(SignIn, NeitherACutNorAKillAtAnyStepCostsProgress) {
  for (int steps = 0; steps < kStepsOfASignIn; ++steps) {
    for (const bool isKilled : {false, true}) {
      SCOPED_TRACE(Concat(isKilled ? "killed" : "cut", " after ", steps));
      const SharedCloud cloud;
      const PlayOptions phone = cloud.On("phone", Player().Level(3).Stars(9), "MiniLoginPopup");
      const auto expectNoLoss = [](Game& game) {
        ExpectCopySurvivesASave(game);
        EXPECT_EQ(game.Prefs().GetInt("StarStorage"), 9);
      };
      Play(phone, [&](Game& game) {
        game.Cloud().SeedText(SharedCloud::kHazel);
        SignIn::Begin(game);
        game.Step(steps);
        if (isKilled) game.Kill();
        game.SetOnline(false);
        AwaitAnswer(game);
        game.SetOnline(true);
        expectNoLoss(game);
      });
      if (isKilled) Play(phone, expectNoLoss);
    }
  }
}

// Hazel has signed out on this phone, which keeps her id. Oliver, the second person on the sign-in card, has a new
// account.
Player HazelsPhone() {
  return Player()
      .Level(30)
      .Coins(5000)
      .With(kUniqueId, "57")
      .With("NotificationAllowedLevel", 99)
      .With("Language", "de");
}

void ExpectOliversOwn(Game& game) {
  game.Until("he is signed in", [] { return MyLoginManager::IsLoggedIn(); }, 90);
  SignIn::AwaitRestart(game);
  GameSteps::GoHome(game);
  const std::string id = game.Prefs().GetText("Login_UserID");
  EXPECT_TRUE(id != "57" && game.Cloud().Peek("UniqueIDPlatformRoot/" + id)["Goolge"].Contains("oliver@example.com"));
  // The coins include the gift for signing in.
  const std::pair<const char*, int> firstRun[] = {
      {"Level", 1}, {"CoinsStorage", 110}, {"StarStorage", 0}, {"StoryEpisodeNo", 1}};
  for (const auto& [key, value] : firstRun) EXPECT_EQ(game.Prefs().GetInt(key), value) << key;
  EXPECT_EQ(game.Prefs().GetText("Language"), "de");
  EXPECT_EQ(FieldJson::Write(game.Cloud().Peek("UniqueIDPlatformRoot/57")["Goolge"]).ToText(),
            R"(["hazel@example.com"])");
  EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["Level"].Int(), 30);
  EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["CoinsStorage"].Int(), 5000);
}

TEST(SignIn, AnotherPersonsNewAccountGetsAManorOfItsOwn) {
  const SharedCloud cloud;
  Play(cloud.On("phone", HazelsPhone()), [](Game& game) {
    game.Cloud().SeedText(SharedCloud::kHazel).SeedText(R"({"UniqueIDRoot/UniqueIDDoc": {"UniqueIDDocName": 58}})");
    GameSteps::GoHome(game);
    SignIn::Begin(game, 1);
    game.UntilPopup("ShareManorQuestion");
    game.Tap("ShareManorQuestion/close");
    AwaitAnswer(game);
    game.Advance(1);
    EXPECT_FALSE(MyLoginManager::IsLoggedIn() || game.Shows("Die Anmeldung hat nicht geklappt."));
    EXPECT_EQ(game.Prefs().GetText(kUniqueId), "57");
    EXPECT_EQ(SharedCloud::Text("UniqueIDRoot/UniqueIDDoc"), R"({"UniqueIDDocName":58})");

    game.Open("FBLoginPopUp");
    game.Tap("FBLoginPopUp/google");
    game.Tap("account1");
    game.UntilPopup("ShareManorQuestion");
    const Vec2 apart = game.PointOf("ShareManorQuestion/apart");
    game.Tap("ShareManorQuestion/apart");
    game.TapAt(apart);
    ExpectOliversOwn(game);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "58");
  });
  // After a new installation, the phone doesn't know who has played on it. Oliver's account leads to his own game, not
  // to Hazel's.
  Play(cloud.On("phone", Player().Level(1).With("Language", "de")), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game, 1);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "58");
  });
  // A third person has played on this phone without an account. They keep that game for their new account, and are not
  // asked.
  Play(cloud.On("phone", Player().Level(9).With("NotificationAllowedLevel", 99)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game, 2);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "59");
    EXPECT_EQ(SharedCloud::Progress("59", "GlobalData")["Level"].Int(), 9);
    EXPECT_EQ(SharedCloud::Progress("58", "GlobalData")["Level"].Int(), 1);
  });
}

TEST(SignIn, SharedGameStaysAsItIsAndCanBeSplitLater) {
  Play({.data = HazelsPhone()}, [](Game& game) {
    game.Cloud().SeedText(SharedCloud::kHazel).SeedText(R"({"UniqueIDRoot/UniqueIDDoc": {"UniqueIDDocName": 58}})");
    // The player signs in on the start screen.
    SignIn::Begin(game, 1);
    game.Tap("ShareManorQuestion/together");
    game.Until("he is signed in", [] { return MyLoginManager::IsLoggedIn(); });
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "57");
    EXPECT_EQ(game.Prefs().GetInt("Level"), 30);
    for (const char* const person : {"hazel@example.com", "oliver@example.com"}) {
      EXPECT_TRUE(game.Cloud().Peek("UniqueIDPlatformRoot/57")["Goolge"].Contains(person));
    }
    SignIn::AwaitRestart(game);
    GameSteps::GoHome(game);
    game.Open("DataDeleteConfirmPanel");
    game.Cloud().FailNext("AddPlayer", 99);
    game.Tap("DataDeleteConfirmPanel/apart");
    game.UntilShows("Das Sichern hat nicht geklappt.");
    EXPECT_TRUE(MyLoginManager::IsLoggedIn());
    game.Cloud().FailNoMore();
    game.Advance(4);
    game.Tap("DataDeleteConfirmPanel/apart");
    SignIn::AwaitRestart(game);
    ExpectOliversOwn(game);
  });
}

TEST(SignIn, AccountPhotoIsTheDefaultAvatar) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Player().Level(12).With("AvtarKey", 3)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    EXPECT_EQ(game.Prefs().GetInt("AvtarKey", -1), 0);
    EXPECT_EQ(StoredProfile::Avatar(), 0);
    const auto signOut = [&] {
      game.Open("SettingsPopup");
      game.Tap("signIn/googleOut");
      game.Tap("MiniLoginPopup/signOut");
      game.UntilShows("You are signed out.");
    };
    signOut();
    EXPECT_EQ(StoredProfile::Avatar(), 0) << "until he chooses a face";
    SignIn::As(game);
    game.Prefs().Set("AvtarKey", 4);
    UserManager::UpdatedUserIfRequire();
    game.Advance(1);
    signOut();
    SignIn::As(game);
    EXPECT_EQ(game.Prefs().GetInt("AvtarKey"), 4);
  });
  Play(cloud.On("tablet", Player()), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    EXPECT_EQ(game.Prefs().GetInt("AvtarKey"), 4);
    EXPECT_EQ(game.Cloud().Peek("FBLeaderBoardNew/LeaderBoard/LBData/1")["AvtarPic"].Int(), 4);
  });
}

TEST(SignIn, DoesNotOpenALevelOnTheMainScreen) {
  Play({.data = Player().Level(33).With("NotificationAllowedLevel", 99)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(8);
    SignIn::As(game);
    game.Advance(8);
    EXPECT_FALSE(game.IsPopupOpen("LevelEnterPopup")) << game.Describe();
  });
}

TEST(SignIn, WhatAGuestHasPlayedGoesIntoAnAccountOnlyOnHisWord) {
  Play({.data = Player().Level(33).Coins(700).With("NotificationAllowedLevel", 99)}, [](Game& game) {
    game.Cloud().SeedText(SharedCloud::kHazel);
    GameSteps::GoHome(game);
    const std::string account = SharedCloud::Text("UniqueIDPlatformRoot/57");
    for (const char* const way : {"no", "close"}) {
      SignIn::Begin(game);
      game.Tap(Concat("GuestsGameQuestion/", way));
      AwaitAnswer(game);
      game.Advance(3);
      EXPECT_FALSE(MyLoginManager::IsLoggedIn() || game.Prefs().Has(kUniqueId));
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 700);
      EXPECT_EQ(SharedCloud::Text("UniqueIDPlatformRoot/57"), account);
      EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["Level"].Int(), 30);
    }
    SignIn::As(game);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 33);
    EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["Level"].Int(), 33);
  });
}

TEST(SignIn, InterruptedSplitDoesNotMixTheTwoGames) {
  // The sign-in is interrupted before the new account has an id, before the device is cleared, and after that.
  for (const int steps : {3, 6, 8}) {
    for (const bool isKilled : {false, true}) {
      SCOPED_TRACE(Concat(isKilled ? "killed" : "cut", " after ", steps));
      const SharedCloud cloud;
      const PlayOptions phone = cloud.On("phone", HazelsPhone());
      const auto choose = [](Game& game) {
        SignIn::Begin(game, 1);
        game.Until("he is asked or known",
                   [&] { return game.IsPopupOpen("ShareManorQuestion") || MyLoginManager::IsSignInAwaited(); });
        if (game.IsPopupOpen("ShareManorQuestion")) game.Tap("ShareManorQuestion/apart");
      };
      const auto finish = [&](Game& game) {
        game.Begin();
        if (!MyLoginManager::IsSignInAwaited()) choose(game);
        ExpectOliversOwn(game);
      };
      Play(phone, [&](Game& game) {
        game.Cloud().SeedText(SharedCloud::kHazel).SeedText(R"({"UniqueIDRoot/UniqueIDDoc": {"UniqueIDDocName": 58}})");
        GameSteps::GoHome(game);
        choose(game);
        game.Step(steps);
        if (isKilled) return game.Kill();
        game.SetOnline(false);
        game.Advance(5);
        game.SetOnline(true);
        finish(game);
      });
      if (isKilled) Play(phone, finish);
    }
  }
}

// The device was cleared to sign the player in, but the sign-in was interrupted. Meanwhile the player has deleted the
// data on another device.
TEST(SignIn, PostponedSignInResumesAfterDataDeletion) {
  const char* const accounts = R"([{"PlatformKey":"Goolge","PlatformValues":["hazel@example.com"]}])";
  const DataFolder data = Player()
                              .Level(30)
                              .With("NotificationAllowedLevel", 99)
                              .With("UserUniqueIDForDataSave", "57")
                              .With("EmailEntrysForDBDocument", accounts)
                              .With("SignInToResume", R"(["Goolge","hazel@example.com","hazel@example.com"])");
  Play({.data = data}, [](Game& game) {
    game.Cloud().SeedText(R"({"UniqueIDPlatformRoot/57": {}, "UniqueIDRoot/UniqueIDDoc": {"UniqueIDDocName": 58}})");
    game.Begin();
    game.UntilPopup("SaveTroublePopup", 60);
    // Now the next try to sign in is due while the old game is being erased. It must not get lost.
    game.Advance(8);
    game.Tap("SaveTroublePopup/close");
    SignIn::AwaitRestart(game);
    game.Until("he is signed in", [] { return MyLoginManager::IsLoggedIn(); }, 60);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "58");
    EXPECT_EQ(game.Prefs().GetInt("Level"), 1);
  });
}

TEST(SignIn, SigningOutSavesFirstAndKeepsTheId) {
  Play({.data = SignedIn(Player().Level(12)).With("Google", "hazel@example.com")}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Open("SettingsPopup");
    EXPECT_EQ(game.Text("signIn/googleOut"), "Sign out");
    game.Tap("signIn/googleOut");
    EXPECT_EQ(game.Text("MiniLoginPopup/reasonOrId"), "ID: 57");

    game.Cloud().FailNext("Get", 99);
    game.Tap("MiniLoginPopup/signOut");
    game.UntilShows("still signed in");
    EXPECT_TRUE(MyLoginManager::IsLoggedIn());

    game.Cloud().FailNoMore();
    game.Tap("MiniLoginPopup/signOut");
    game.UntilShows("You are signed out.");
    EXPECT_FALSE(MyLoginManager::IsLoggedIn() || game.Prefs().Has("Google") || game.Prefs().Has("Login_UserID"));
    EXPECT_EQ(game.Prefs().GetText(kUniqueId), "57");
    EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["Level"].Int(), 12);
    EXPECT_TRUE(game.Find("MiniLoginPopup/google"));
    game.Back();
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("SettingsPopup/signIn/google"));
    EXPECT_FALSE(game.Find("SettingsPopup/sync"));
  });
}

// A player is signed in on a friend's phone, but has since played on with another device. The friend now signs the
// player out, to sign in with their own account.
TEST(SignIn, AfterASignOutThatBringsNewerProgressTheNextOneCanSignIn) {
  Play({.data = SignedIn(Player().Level(12)).With("Google", "hazel@example.com")}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Open("SettingsPopup");
    game.Tap("signIn/googleOut");
    game.Cloud().SeedText(SharedCloud::kHazel);
    game.Tap("MiniLoginPopup/signOut");
    SignIn::AwaitRestart(game);
    game.UntilPopup("MiniLoginPopup", 60);
    EXPECT_FALSE(MyLoginManager::IsLoggedIn());
    EXPECT_EQ(game.Prefs().GetInt("Level"), 30);
    SignIn::Begin(game, 1);
    game.UntilPopup("ShareManorQuestion", 10);
  });
}

TEST(SignIn, WhoSharesHisManorWithAnotherAccountHearsOfItBeforeHeDeletesIt) {
  const std::pair<const char*, bool> cases[] = {
      {R"([{"PlatformKey":"Goolge","PlatformValues":["a@b"]},{"PlatformKey":"Apple","PlatformValues":["c"]},
           {"PlatformKey":"Device","PlatformValues":["phone","tablet"]}])",
       false},
      {R"([{"PlatformKey":"Goolge","PlatformValues":["a@b","d@e"]}])", true}};
  for (const auto& [accounts, isShared] : cases) {
    Play({.data = SignedIn(Player()).With("EmailEntrysForDBDocument", accounts), .open = "PopupStage"},
         [&](Game& game) {
           game.Open("DataDeleteConfirmPanel");
           EXPECT_EQ(game.Shows("Another account plays in this manor too"), isShared);
         });
  }
}

TEST(SignIn, TheStartScreenOffersToSaveToThoseAloneWhoAreSignedOut) {
  Play({.data = SignedIn(Player().Level(12)).With("Google", "hazel@example.com")}, [](Game& game) {
    game.Begin();
    game.UntilPopup("LanguageSelectPopup", 40);
    game.Tap("LanguageSelectPopup/close");
    EXPECT_FALSE(game.Find("safe/signIn"));
    game.Tap("menu/settings");
    game.Tap("signIn/googleOut");
    game.Tap("MiniLoginPopup/signOut");
    game.UntilShows("You are signed out.");
    game.Tap("MiniLoginPopup/close");
    game.Tap("SettingsPopup/close");
    game.Advance(1);
    EXPECT_TRUE(game.Find("safe/signIn"));
  });
}

// The server refuses this device, as it also does after a password reset. But here the player has deleted the data on
// another device.
TEST(SignIn, WhoHasDeletedHisDataElsewhereIsNotAskedToSignInAgain) {
  Play({.data = SignedIn(Player().Level(12)).With("NotificationAllowedLevel", 99)}, [](Game& game) {
    GameSteps::GoHome(game);
    GameSteps::EnterLevel(game, 12);
    game.Cloud().SeedText(R"({"UniqueIDPlatformRoot/57": {}})");
    SaveTroubleNotice::SetSignInEnded();
    game.Until("he is told",
               [&] { return game.IsPopupOpen("SaveTroublePopup") || game.IsPopupOpen("MiniLoginPopup"); });
    EXPECT_TRUE(game.Shows(Terms::Get("account.deleted")));
  });
}

// The server refuses the device, for example after a password reset.
TEST(SignIn, WhoIsKeptFromHisCloudCopyIsAskedToSignInAndMaySignOut) {
  Play({.data = SignedIn(Player().Level(12)).With("Google", "hazel@example.com")}, [](Game& game) {
    for (const char* const call : {"Get", "Transact"}) game.Cloud().FailNext(call, 99, CloudResult::Refused);
    GameSteps::GoHome(game);
    game.UntilPopup("MiniLoginPopup");
    EXPECT_FALSE(game.Find("MiniLoginPopup/saved"));
    EXPECT_EQ(game.Text("MiniLoginPopup/about"), Terms::Get("signin.ended"));
    game.Tap("MiniLoginPopup/close");
    // The server accepts the device again, and then refuses it once more. The player must be told again.
    game.Cloud().FailNoMore();
    game.Background(120);
    game.Advance(5);
    EXPECT_FALSE(game.IsPopupOpen("MiniLoginPopup"));
    for (const char* const call : {"Get", "Transact"}) game.Cloud().FailNext(call, 99, CloudResult::Refused);
    game.Background(120);
    game.UntilPopup("MiniLoginPopup");
    game.Tap("MiniLoginPopup/close");
    game.Open("SettingsPopup");
    EXPECT_TRUE(game.Find("signIn/google"));
    MyLoginManager::Instance->Sign_OutFromGoogle({});
    game.Until("he is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
    EXPECT_EQ(game.Prefs().GetInt("Level"), 12);
  });
}

// After signing in again, the game restarts. In a level, that would cost a life.
TEST(SignIn, WhoseSignInEndsInALevelIsAskedAfterTheLevel) {
  Play({.data = SignedIn(Player().Level(12)).With("Google", "hazel@example.com")}, [](Game& game) {
    GameSteps::GoHome(game);
    GameSteps::EnterLevel(game, 12);
    SaveTroubleNotice::SetSignInEnded();
    game.Advance(5);
    EXPECT_FALSE(game.IsPopupOpen("MiniLoginPopup"));
    LoadingManager::Instance->LoadMainScene();
    game.UntilPopup("MiniLoginPopup", 20);
  });
}

TEST(SignIn, WhoseSignInEndsAgainIsAskedAgainHoweverSoonItWasMended) {
  Play({.data = SignedIn(Player().Level(12)).With("Google", "hazel@example.com")}, [](Game& game) {
    const auto refuse = [&] {
      for (const char* const call : {"Get", "Transact"}) game.Cloud().FailNext(call, 99, CloudResult::Refused);
      SaveTroubleNotice::SetSignInEnded();
    };
    GameSteps::GoHome(game);
    refuse();
    game.UntilPopup("MiniLoginPopup");
    game.Tap("MiniLoginPopup/close");
    game.Cloud().FailNoMore();
    SaveTroubleNotice::SetSignInEnded(false);
    game.Advance(3);
    refuse();
    game.UntilPopup("MiniLoginPopup");
  });
}

TEST(SignIn, WithoutAProviderNobodyGetsAFixedAccount) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    std::string answers;
    const Callback<bool> note(Forever(), [&](bool isDone) { answers += isDone ? "yes " : "no "; });
    MyLoginManager::Instance->Sign_InWithApple(note);
    MyLoginManager::Instance->Sign_InWithFacebook(note);
    game.Advance(1);
    EXPECT_EQ(answers, "no no ");
    EXPECT_FALSE(MyLoginManager::IsLoggedIn() || game.Prefs().Has(kUniqueId) || game.Find("apple"));
  });
}

TEST(SignIn, AppleIsOfferedOnItsOwnPhones) {
  Play({.data = Player().Level(12).With("IOS_TransparencyAsked", 1), .device = {.platform = Platform::IOS}},
       [](Game& game) {
         GameSteps::GoHome(game);
         game.Open("SettingsPopup");
         game.Tap("signIn/apple");
         game.Tap("MiniLoginPopup/apple");
         game.Tap("account1");
         game.UntilShows("You are signed in!");
         EXPECT_TRUE(MyLoginManager::IsLoggedInWithApple());
         EXPECT_TRUE(
             game.Cloud().Peek("UniqueIDPlatformRoot/1")["Apple"].Contains(game.Prefs().GetText("AppleUserIdKey")));
         EXPECT_EQ(game.Text("MiniLoginPopup/appleId"), "ID: 1");
         game.Back();
         game.Advance(0.5);
         EXPECT_EQ(game.Text("SettingsPopup/signIn/appleOut"), "1");
       });
}

TEST(SignIn, TheEditorSignsInWithoutAProvider) {
  const struct {
    void (MyLoginManager::*signIn)(Callback<bool>);
    bool isCustomId;
    const char *flag, *accountKey, *id;
  } cases[] = {{&MyLoginManager::Sign_InWithGoogle, false, "IsLoggedInWithGoogle", "Google", "1"},
               {&MyLoginManager::Sign_InWithApple, true, "IsLoggedInWithApple", "Apple", "10000000000000"},
               {&MyLoginManager::Sign_InWithFacebook, false, "IsLoggedInWithFB", "Facebook", "1"}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.flag);
    Play({.data = Player(), .open = "MiniLoginPopup"}, [&](Game& game) {
      game.Step();
      System::SetDevelopmentBuild(true);
      MyLoginManager::Instance->IsCustomUniqueIdGiven = each.isCustomId;
      (MyLoginManager::Instance.Get()->*each.signIn)({});
      AwaitAnswer(game);
      EXPECT_EQ(game.Prefs().GetInt(each.flag), 1);
      EXPECT_NE(game.Prefs().GetText(each.accountKey), "");
      EXPECT_EQ(game.Prefs().GetText("Login_UserID"), each.id);
      EXPECT_EQ(SharedCloud::CountProgress(each.id), 7);
    });
  }
}

TEST(SignIn, TheSocialButtonPaysOnceAndSignsOutAgain) {
  Play({.data = Player().Level(12).Coins(100).With(DBKeys::FBLoginRewardCollected, 0)}, [](Game& game) {
    const auto press = [&] {
      if (!game.IsPopupOpen("MiniLoginPopup")) game.Open("MiniLoginPopup");
      System::SetDevelopmentBuild(true);
      game.Get<LoginButtonsCallsInSettings>()->FacebookClick();
      AwaitAnswer(game);
      System::SetDevelopmentBuild(false);
    };
    GameSteps::GoHome(game);
    press();
    SignIn::AwaitRestart(game);
    GameSteps::GoHome(game);
    EXPECT_TRUE(MyLoginManager::IsLoggedInWithFacebook());
    press();
    EXPECT_FALSE(MyLoginManager::IsLoggedIn() || game.Prefs().Has("Facebook") || game.Prefs().Has("Login_UserID"));
    press();
    EXPECT_TRUE(MyLoginManager::IsLoggedInWithFacebook());
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 110);
  });
}

TEST(SignIn, TheSocialNetworksAnswerIsLookedUpByItsAddress) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    const auto signIn = [&](const char* name) {
      std::optional<bool> answer;
      MyLoginManager::Instance->FbSyncData(FBUserData{"77", name, "ivy@example.com"},
                                           {Forever(), [&](bool isDone) { answer = isDone; }});
      game.Until("the flow has answered", [&] { return answer.has_value(); });
      return *answer;
    };
    game.Step();
    Preferences::Delete("Login_UserName");
    game.Cloud().FailNext("AddPlayer");
    EXPECT_FALSE(signIn("Nobody"));
    EXPECT_TRUE(signIn("Ivy") && signIn("Another"));
    EXPECT_EQ(game.Prefs().GetText("Login_UserName"), "Ivy");
    EXPECT_EQ(game.Prefs().GetText("Facebook"), "77");
    EXPECT_TRUE(game.Cloud().Peek("UniqueIDPlatformRoot/1")["Facebook"].Contains("ivy@example.com"));
  });
}

TEST(SignIn, SocialPicturesAreAskedForByNumberAndAlwaysAnswered) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    FakeWeb::Current().ServeText("https://graph.social.example/", "no picture").ForgetRequested();
    facebookLoginScript& social = *facebookLoginScript::Instance;
    int answers = 0;
    for (const char* const id : {"77", "../me"}) {
      RunFor(Forever(), social.GetDownloadURL(id, {Forever(), [&](SpritePtr picture) { answers += !picture; }}));
    }
    game.Until("both have answered", [&] { return answers == 2; });
    EXPECT_THAT(FakeWeb::Current().Requested(),
                testing::ElementsAre("GET https://graph.social.example/77/picture?type=large"));
  });
}

TEST(SignIn, TheSilentSignInTakesTheChosenAccountAndKeepsTheAvatar) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    MyGoogleSignInScript& google = *MyGoogleSignInScript::Instance;
    google.OnSignInSilently();
    EXPECT_FALSE(google.IsLoggedSuccess);
    google.SignInWithGoogle();
    game.Tap("account0");
    game.Until("he is chosen", [&] { return google.IsLoggedSuccess; });
    game.Prefs().Set("AvtarKey", 4);
    google.OnSignInSilently();
    EXPECT_TRUE(google.IsLoggedSuccess);
    EXPECT_EQ(game.Prefs().GetInt("AvtarKey"), 4);
  });
}

TEST(SignIn, ADoubleTapOnTheButtonDoesNotAnswerTheCardThatItOpens) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    const Vec2 button = game.Reach("MiniLoginPopup/google");
    game.TapAt(button);
    game.Until("the card", [&] { return game.Find("SignIn/cancel"); });
    const Vec2 cancel = game.PointOf("SignIn/cancel");
    for (int tap = 0; tap < 3; ++tap) game.TapAt(cancel);
    EXPECT_TRUE(game.Find("SignIn/cancel"));
    // A moment later, the card takes presses.
    game.Advance(0.3);
    game.TapAt(cancel);
    game.Step(2);
    EXPECT_FALSE(game.Find("SignIn/cancel"));
  });
}

TEST(SignIn, OnlyTheFirstLogOutAppleEndsASignIn) {
  Play({.data = Player(), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    for (const bool isFirst : {true, false}) {
      MyLoginManager::SetIsLoggedInWithApple(1);
      GameObject::Create("apple").Add<LogOutApple>();
      game.Step();
      EXPECT_EQ(MyLoginManager::IsLoggedIn(), !isFirst);
    }
  });
}

TEST(SignIn, ABlockCanBeNarrowedToTheLastProvider) {
  Play({.data = Player().With("IsLoggedInWithFB", 1), .open = "SettingsPopup"}, [](Game& game) {
    game.Step();
    SignInButtonsManager& block = *game.Get<SignInButtonsManager>();
    auto& script = block.Object().Add<UpdateSignInButtonScript>();
    script.singInButtonManager = &block;
    game.Step(2);
    script.UpdateManagerToLastLoginType();
    EXPECT_TRUE(block.NotLoggedInAndroid.ShowFBRight && !block.NotLoggedInAndroid.ShowGmailLeft);
  });
}

TEST(SignIn, TheGiftComesWhereverHeSignsInAndOnce) {
  Play({.data = Player().Level(12).Coins(100).With(DBKeys::FBLoginRewardCollected, 0)}, [&](Game& game) {
    for (int i = 0; i < 2; ++i) {
      SignIn::As(game);
      if (i == 0) game.UntilShows("Welcome gift");
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 110);
      if (i == 0) {
        game.TapText("Claim");
        game.Tap("DailyRewardInitilizer/close");
      }
      game.Open("MiniLoginPopup");
      game.Tap("signOut");
      AwaitAnswer(game);
    }
  });
}

// The player is signed in as soon as the cloud save is merged, but the sign-in still waits for the public record.
TEST(SignIn, TheWelcomeGiftIsPaidAfterAKillInTheLastSeconds) {
  const SharedCloud cloud;
  const DataFolder player = Player().Level(12).Coins(100).With(DBKeys::FBLoginRewardCollected, 0);
  Play(cloud.On("phone", player), [&](Game& game) {
    GameSteps::GoHome(game);
    game.Cloud().SetDelay(1);
    SignIn::Begin(game);
    game.Until("the player is signed in", &MyLoginManager::IsLoggedIn, 60);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 100);
    game.Kill();
  });
  for (int start = 0; start < 2; ++start) {
    Play(cloud.On("phone", player), [&](Game& game) {
      GameSteps::GoHome(game);
      if (start == 0) {
        game.UntilShows("Welcome gift");
        game.TapText("Claim");
        game.Advance(2);
      }
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 110);
    });
  }
}

TEST(SignIn, TheWelcomeGiftIsPaidOnce) {
  const SharedCloud cloud;
  for (const char* const device : {"phone", "tablet"}) {
    const DataFolder player = Player().Level(12).Coins(100).With(DBKeys::FBLoginRewardCollected, 0);
    Play(cloud.On(device, player), [&](Game& game) {
      GameSteps::GoHome(game);
      game.Open("FBLoginPopUp");
      game.Tap("FBLoginPopUp/google");
      game.Tap("account0");
      if (device == std::string("tablet")) game.Tap("GuestsGameQuestion/yes");
      AwaitAnswer(game);
      if (device == std::string("phone")) game.TapText("Claim");
      SignIn::AwaitRestart(game);
      GameSteps::GoHome(game);
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 110);
    });
  }
}

}  // namespace
