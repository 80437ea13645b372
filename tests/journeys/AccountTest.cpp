#include <fstream>

#include "engine/draw/SkeletonView.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/MansionDDOLObjectDestroyer.h"
#include "game/meta/makeover/characters/MakeoverSpineSlotsLoader.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/ports/TutorialPort.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/startup/loading/QuitHelper.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/Cutscenes.h"
#include "tools/driver/SignIn.h"
#include "tools/driver/Story.h"

namespace {

Player InEpisodeTwo() {
  Player data = Player().Level(40).Coins(4321).Stars(47).With("HammerBoosterStorage", 6);
  data.With("Map1_Area_1", R"([{"Key":"walls","Value":3}])").With("E_1_MainTaskUnlocks", "[]");
  data.With("NotificationAllowedLevel", 99).Prepare([] { Story::StartAt(19); });
  return data;
}

// Lists everything that the player would miss on another device.
std::string WhatHeHas(Game& game) {
  game.Until("the room stands",
             [] { return MakeoverEpisodeController::Instance && MakeoverEpisodeController::Instance->IsRestored(); });
  game.Advance(1);
  std::string has = Concat("shown episode ", MakeoverAllEpisodeManager::OnScreenEpisode, "\ntasks");
  for (const int task : Story::OpenTasks()) has += Concat(" ", task);
  for (const char* const key :
       {"Level", "CoinsStorage", "StarStorage", "HammerBoosterStorage", "ActiveAreaNo", "StoryEpisodeNo"}) {
    has += Concat("\n", key, " ", game.Prefs().GetInt(key));
  }
  for (const std::string& key : Preferences::Keys()) {
    const bool isLook = key.starts_with("Map1_Area_") || key.starts_with("E_2_");
    if (isLook) has += Concat("\n", key, " ", game.Prefs().GetText(key));
  }
  for (const SkeletonSlot& slot : Scenes::FindOne<MakeoverSpineSlotsLoader>()->skeletonAnimation->Slots()) {
    const Color& tint = slot.color;
    if (tint.a > 0)
      has += Concat("\n", slot.Name(), " ", int(tint.r * 20), " ", int(tint.g * 20), " ", int(tint.b * 20));
  }
  return Concat(has, "\nlesson ", TutorialPort::Get().IsTutorialComplete("HammerTutorial"), "\ncoins shown ",
                game.Text("hud/coins"));
}

void CloseAll(Game& game) {
  for (int presses = 0; presses < 5 && !GameSteps::OpenPopups().empty(); ++presses) {
    game.Back();
    game.Advance(1);
  }
}

void PlayATask(Game& game) {
  CloseAll(game);
  Story::PlayTask(game, Story::OpenTasks().front(), {.pick = [](int, int) { return 1; }});
}

void WinALevel(Game& game, int level) {
  GameSteps::EnterLevel(game, level);
  AutoPlay::Win(game);
  game.Until("the level is counted", [&] { return game.Prefs().GetInt("Level") == level + 1; }, 120);
}

void AskForDeletion(Game& game) {
  if (!game.IsPopupOpen("DataDeleteConfirmPanel")) {
    game.Open("SettingsPopup");
    game.Tap("SettingsPopup/delete");
    game.Tap("DataDeletePopup/delete");
  }
  game.Tap("DataDeleteConfirmPanel/confirm");
}

TEST(Accounts, APlayerInEpisodeTwoFindsAllOnASecondDeviceAndPlaysOn) {
  const SharedCloud cloud;
  Play(cloud.On("phone", InEpisodeTwo()), [&](Game& game) {
    game.Cloud().SeedText(R"({"UniqueIDRoot/UniqueIDDoc": {"UniqueIDDocName": 57}})");
    GameSteps::GoHome(game);
    TutorialPort::Get().CompleteTutorial("HammerTutorial");
    game.Advance(2);
    for (int task = 0; task < 3; ++task) PlayATask(game);
    CloseAll(game);
    SignIn::As(game);
    EXPECT_EQ(game.Prefs().GetText("UserUniqueIDForDataSave"), "57");
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "57");
    EXPECT_EQ(game.Prefs().GetText("Google"), "hazel@example.com");
    EXPECT_TRUE(game.Prefs().Has("LoggedInDate"));
    EXPECT_EQ(SharedCloud::Text("UniqueIDRoot/UniqueIDDoc"), R"({"UniqueIDDocName":58})");
    EXPECT_EQ(SharedCloud::Text("UniqueIDPlatformRoot/57"), R"({"Device":"phone","Goolge":["hazel@example.com"]})");
    EXPECT_EQ(SharedCloud::CountProgress("57"), 7);
    std::ofstream(cloud.File("had.txt")) << WhatHeHas(game);
  });

  Play(cloud.On("tablet", DataFolder()), [&](Game& game) {
    game.UntilPopup("LanguageSelectPopup", 40);
    game.Tap("LanguageSelectPopup/close");
    // On a phone, choosing the account sends the game to the background for a while.
    game.Background(20);
    game.Advance(2);
    // A new device must not start this timer before the sign-in. It would hide how long the player was away, and
    // players who come back after weeks would get no welcome gift.
    EXPECT_FALSE(game.Prefs().Has("lastWelcomeBackRewardDateNew"));
    GlobalVariable::IsFirstTimePopupOpen = true;
    SignIn::As(game);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "57");
    std::ifstream had(cloud.File("had.txt"));
    EXPECT_EQ(WhatHeHas(game), std::string(std::istreambuf_iterator<char>(had), {}));

    const std::vector<int> tasks = Story::OpenTasks();
    game.Advance(2);
    PlayATask(game);
    EXPECT_NE(Story::OpenTasks(), tasks);
    WinALevel(game, 40);
    game.UntilPopup("LevelSuccessPopup", 120);
    game.Advance(0.5);
    EXPECT_EQ(SharedCloud::Progress("57", "GlobalData")["Level"].Int(), 41);
  });
}

TEST(Accounts, ADamagedSaveIsMendedFromTheCopyAndNeverGoesOverIt) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", SignedIn(InEpisodeTwo()));
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    std::ofstream(cloud.File("had.txt")) << WhatHeHas(game);
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(0.5);
    game.Prefs().Set("GameDataModelKey", "{broken");
    Preferences::Save();
    game.Kill();
  });
  Play(phone, [&](Game& game) {
    game.Until("the save is read", [&] { return game.Prefs().Has("GameDataModelKeyUnreadable"); });
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    const Ref<MyLoginManager> thisRun = MyLoginManager::Instance;
    GameSteps::PassStartScreen(game);
    game.Until("the game starts anew", [&] { return !thisRun; });
    GameSteps::GoHome(game);
    std::ifstream had(cloud.File("had.txt"));
    EXPECT_EQ(WhatHeHas(game), std::string(std::istreambuf_iterator<char>(had), {}));
    EXPECT_TRUE(game.Get<IFirebaseDataSave>()->CanWriteToServer());
  });
}

TEST(Accounts, ADeletionWhoseAnswerIsLostIsFinishedOnceTheServerAnswers) {
  Play({.data = SignedIn(Player().Level(30).With("NotificationAllowedLevel", 99))}, [](Game& game) {
    game.Cloud().SeedText(SharedCloud::kHazel);
    GameSteps::GoHome(game);
    game.Cloud().SetDelay(0.3f);
    AskForDeletion(game);
    game.Until("the copy is gone", [] { return SharedCloud::CountProgress("57") == 0; });
    game.SetOnline(false);
    game.UntilShows("as soon as the server responds");
    EXPECT_EQ(game.Prefs().GetInt("Level"), 30);
    game.SetOnline(true);
    SignIn::AwaitRestart(game);
    GameSteps::GoHome(game);
    EXPECT_EQ(game.Prefs().GetInt("Level"), 1);
    EXPECT_EQ(SharedCloud::CountProgress("57"), 0);
  });
}

TEST(Accounts, DeletionErasesBothSidesOrNeither) {
  Play({.data = InEpisodeTwo()}, [](Game& game) {
    GameSteps::GoHome(game);
    TutorialPort::Get().CompleteTutorial("HammerTutorial");
    SignIn::As(game);
    const std::string record = "FBLeaderBoardNew/LeaderBoard/LBData/1";
    const auto expectAllKept = [&](const std::string& toast) {
      game.UntilShows(toast);
      game.Cloud().FailNoMore();
      game.Advance(4);
      EXPECT_EQ(game.Prefs().GetInt("Level"), 40);
      EXPECT_EQ(SharedCloud::CountProgress("1"), 7);
      EXPECT_TRUE(game.Cloud().Peek(record).IsFound() && MyLoginManager::IsLoggedIn());
    };
    for (const char* const call : {"Get", "Do"}) {
      SCOPED_TRACE(call);
      game.Cloud().FailNext(call, 99);
      AskForDeletion(game);
      expectAllKept("could not be deleted");
    }
    game.SetOnline(false);
    AskForDeletion(game);
    expectAllKept("connection!");
    game.SetOnline(true);

    const Ref<GameObject> kept = &GameObject::Create("kept");
    kept->KeepAcrossScenes();
    kept->Add<MansionDDOLObjectDestroyer>();
    AskForDeletion(game);
    game.Back();
    game.Until("the device is wiped", [&] { return !MyLoginManager::IsLoggedIn(); });
    const Ref<MyLoginManager> thisRun = MyLoginManager::Instance;
    game.Advance(0.9);
    EXPECT_FALSE(game.Shows("Your data has been deleted."));
    game.Advance(1);
    EXPECT_TRUE(game.Shows("Your data has been deleted.") && thisRun);
    game.Advance(0.2);
    EXPECT_FALSE(thisRun || kept);
    // This flag must be reset. Otherwise the calendar wouldn't open by itself for the new player.
    EXPECT_FALSE(GlobalVariable::IsFirstTimePopupOpen);

    GameSteps::GoHome(game);
    EXPECT_EQ(SharedCloud::CountProgress("1"), 0);
    EXPECT_FALSE(game.Cloud().Peek(record).IsFound());
    const std::pair<const char*, int> firstRun[] = {
        {"Level", 1},           {"CoinsStorage", 100}, {"StarStorage", 0},         {"ActiveAreaNo", 1},
        {"ActiveEpisodeNo", 1}, {"StoryEpisodeNo", 1}, {"HammerBoosterStorage", 0}};
    for (const auto& [key, value] : firstRun) EXPECT_EQ(game.Prefs().GetInt(key), value) << key;
    EXPECT_FALSE(game.Prefs().Has("Map1_Area_2") || game.Prefs().Has("UserUniqueIDForDataSave"));
    EXPECT_FALSE(TutorialPort::Get().IsTutorialComplete("HammerTutorial"));
    EXPECT_EQ(Story::OpenTasks(), std::vector{1});
    WinALevel(game, 1);
  });
}

TEST(Accounts, ADeletionThatWasKilledGoesOnAtTheNextStart) {
  for (int steps = 0; steps < 8; steps += 2) {
    SCOPED_TRACE(steps);
    const SharedCloud cloud;
    const PlayOptions phone = cloud.On("phone", SignedIn(Player().Level(30)), "DataDeleteConfirmPanel");
    Play(phone, [&](Game& game) {
      game.Cloud().SeedText(SharedCloud::kHazel);
      game.Tap("confirm");
      game.Step(steps);
      game.Kill();
    });
    PlayOptions home = phone;
    home.open = "";
    Play(home, [&](Game& game) {
      game.Begin();
      game.Until("he is gone", [&] { return !MyLoginManager::IsLoggedIn() && game.Prefs().GetInt("Level") == 1; }, 60);
      EXPECT_EQ(SharedCloud::CountProgress("57"), 0);
    });
  }
}

}  // namespace
