#include "engine/inject/Container.h"
#include "engine/input/Input.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/episodes/MansionEpisodeAbout.h"
#include "game/meta/quests/story/OwedCompletions.h"
#include "game/meta/quests/story/OwedScenes.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "tests/driver/QuickStory.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/SignIn.h"

namespace {

constexpr int kLastOfMaya = 13;
constexpr int kFirstOfTheo = 14;
constexpr char kEnd[] = "MansionEpisodeCompletePopup";

int Coins() { return DataStoreManager::GetAmount(RewardableItemEnum::Coin); }

Player At(int task) {
  Player player = Player().Level(30).Coins(100).Stars(3).With("NotificationAllowedLevel", 99);
  player.Prepare([task] { Story::StartAt(task); });
  return player;
}

void SaveAll(Game& game) {
  Container::Process().Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
  game.Advance(3);
}

// Ends the game on the phone after the episode's last task was accepted in the list, but before its chest was shown.
void KillBeforeChest(const PlayOptions& phone, bool isOnline) {
  Play(phone, [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    GameSteps::GoHome(game);
    QuickStory::Finish(game, kLastOfMaya);
    SaveAll(game);
    game.SetOnline(isOnline);
    game.Tap("hud/tasks");
    game.Until("the last quest is accepted", [] { return !OwedCompletions::All().empty(); });
    game.Advance(0.3);
    EXPECT_FALSE(game.IsPopupOpen(kEnd));
    game.Kill();
  });
}

TEST(StoryOnTwoDevices, AnEpisodesChestIsPaidOnceAndOnWhicheverComesFirst) {
  for (const bool isOnline : {true, false}) {
    SCOPED_TRACE(isOnline);
    const SharedCloud cloud;
    const PlayOptions phone = cloud.On("phone", At(kLastOfMaya));
    KillBeforeChest(phone, isOnline);
    Play(cloud.On("tablet", Player().Level(2).Coins(0).With("NotificationAllowedLevel", 99)), [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      GameSteps::GoHome(game);
      if (!isOnline) game.Tap("hud/tasks");
      game.UntilPopup(kEnd);
      EXPECT_EQ(Coins(), 360);
      Story::ClaimChest(game);
      // The player has opened a gift box of the next episode.
      game.Prefs().Set(DBKeys::EpisodeCompletedRewardInfos, R"({"Item1":"2","Item2":[4]})");
      SaveAll(game);
    });
    Play(phone, [](Game& game) {
      GameSteps::GoHome(game);
      game.Advance(8);
      GameSteps::GoHome(game);
      game.Advance(3);
      EXPECT_FALSE(game.IsPopupOpen(kEnd));
      EXPECT_EQ(Coins(), 360);
      EXPECT_TRUE(OwedCompletions::All().empty());
      EXPECT_EQ(Story::OpenTasks(), std::vector{kFirstOfTheo});
      EXPECT_EQ(game.Prefs().GetText(DBKeys::EpisodeCompletedRewardInfos), R"({"Item1":"2","Item2":[4]})");
    });
  }
}

TEST(StoryOnTwoDevices, AnEpisodeThatWasFinishedOnTheOtherIsNeverShownLocked) {
  Play({.data = Player().Level(2).With("NotificationAllowedLevel", 99)}, [](Game& game) {
    const auto secondEpisode = [&game] {
      game.Tap("hud/tasks");
      game.Tap("storyTab");
      game.Advance(0.5);
      return Scenes::FindAll<MansionEpisodeAbout>().at(1)->State();
    };
    game.Cloud().SeedText(SharedCloud::kHazel);
    game.Cloud().SeedText(R"({"UserGameProgressData/57/Data/GlobalData": {
      "Level": 30, "CoinsStorage": 5000, "ActiveAreaNo": 3, "ActiveEpisodeNo": 3, "StoryEpisodeNo": 3 }})");
    GameSteps::GoHome(game);
    EXPECT_EQ(secondEpisode(), MansionEpisodeAbout::ButtonState::Locked);
    game.Tap("TasksPopup/close");
    game.Advance(1);
    SignIn::As(game);
    GameSteps::GoHome(game);
    EXPECT_EQ(secondEpisode(), MansionEpisodeAbout::ButtonState::Finished);
  });
}

TEST(StoryOnTwoDevices, UnfinishedMakeoverDoesNotReplaceAFinishedOne) {
  constexpr int kHairOfMaya = 6;
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", At(kHairOfMaya));
  const PlayOptions tablet = cloud.On("tablet", Player().Level(2).With("NotificationAllowedLevel", 99));
  const auto expectFirstCut = [] {
    const auto choice = EpisodeSpineAllTaskDataController::LoadModelFromDatabase(1, kHairOfMaya);
    ASSERT_TRUE(choice);
    EXPECT_EQ(choice->C1, 0);
    const SpineTextureChange* const maya = MakeoverEpisodeController::Instance->spinesViewHandler->GetTargetSpine(1);
    EXPECT_EQ(std::pair(maya->GetAlphaValue("hair-a-back"), maya->GetAlphaValue("hair-c-back")), std::pair(1.0f, 0.0f));
  };
  Play(phone, [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    GameSteps::GoHome(game);
    Story::Pay(game, kHairOfMaya);
    game.Until("the cuts", [&game] { return game.Find("ChoicePanel/ok"); });
    game.Tap("column-0/option-2");
    game.Tap("ChoicePanel/ok");
    game.Until("the colours", [&game] { return game.Find("ChoicePanel/column-1"); });
    game.Advance(7);
    game.Kill();
  });
  Play(tablet, [&](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    GameSteps::GoHome(game);
    game.Until("the cuts", [&game] { return game.Find("ChoicePanel/ok"); });
    Story::WatchScenes(game, {.pick = [](int, int) { return 0; }});
    expectFirstCut();
    game.Advance(7);
  });
  for (const PlayOptions& device : {phone, tablet}) {
    Play(device, [&](Game& game) {
      GameSteps::GoHome(game);
      game.Advance(8);
      GameSteps::GoHome(game);
      expectFirstCut();
    });
  }
}

// The player leaves a scene on the phone before or after pressing OK, and then chooses other furniture on the tablet.
TEST(StoryOnTwoDevices, FurnitureOfAnUnfinishedSceneDoesNotReplaceTheOneChosenLater) {
  constexpr int kFloor = 8;
  const auto expectFirstFloor = [](Game& game) {
    EXPECT_THAT(game.Prefs().GetText("Map1_Area_1"), testing::HasSubstr(R"({"Key":"floor","Value":1})"));
  };
  for (const bool isConfirmed : {false, true}) {
    SCOPED_TRACE(isConfirmed);
    const SharedCloud cloud;
    const PlayOptions phone = cloud.On("phone", At(kFloor));
    const PlayOptions tablet = cloud.On("tablet", Player().Level(2).With("NotificationAllowedLevel", 99));
    Play(phone, [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      GameSteps::GoHome(game);
      Story::Pay(game, kFloor);
      game.Until("the floors", [&game] { return game.Find("ChoicePanel/ok"); });
      // Before the player presses OK, neither a full save nor a new wallpaper may send the floor to the cloud save.
      SaveAll(game);
      game.Tap("ChoicePanel/task-5");
      game.Advance(2);
      game.Tap("column-0/option-2");
      game.Advance(4);
      game.Tap("ChoicePanel/task-8");
      game.Advance(2);
      game.Tap("column-0/option-2");
      if (isConfirmed) game.Tap("ChoicePanel/ok");
      game.Advance(7);
      game.Kill();
    });
    Play(tablet, [&](Game& game) {
      GameSteps::GoHome(game);
      SignIn::As(game);
      GameSteps::GoHome(game);
      game.Until("the floors", [&game] { return game.Find("ChoicePanel/ok"); });
      Story::WatchScenes(game, {.pick = [](int, int) { return 0; }});
      expectFirstFloor(game);
      game.Advance(7);
    });
    for (const PlayOptions& device : {phone, tablet}) {
      Play(device, [&](Game& game) {
        GameSteps::GoHome(game);
        game.Advance(8);
        GameSteps::GoHome(game);
        expectFirstFloor(game);
      });
    }
  }
}

TEST(StoryOnTwoDevices, SceneLeftOnAnotherDeviceStartsAtTheNextTouch) {
  constexpr int kFloor = 8;
  const SharedCloud cloud;
  Play(cloud.On("phone", At(kFloor)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    GameSteps::GoHome(game);
    Story::Pay(game, kFloor);
    game.Until("the choice", [&game] { return game.Find("ChoicePanel/ok"); });
    game.Advance(7);
    game.Kill();
  });
  const auto isRunning = [] { return CutsceneManager::Instance && CutsceneManager::Instance->IsAnyCutsceneRunning(); };
  const auto learnLate = [](Game& game) {
    game.SetOnline(false);
    GameSteps::GoHome(game);
    game.Advance(90);
    game.SetOnline(true);
    game.Until("the phone's scene is known", [] { return !OwedScenes::All().empty(); }, 30);
  };
  Play(cloud.On("tablet", SignedIn(At(kFloor), "1")), [&](Game& game) {
    learnLate(game);
    for (int second = 0; second < 30; ++second) {
      game.Advance(1);
      EXPECT_FALSE(isRunning());
    }
    game.TapAt(game.PointOf("hud/tasks"));
    game.Until("the choice", [&game] { return game.Find("ChoicePanel/ok"); });
    EXPECT_FALSE(game.IsPopupOpen("TasksPopup"));
  });
  Play(cloud.On("old tablet", SignedIn(At(kFloor), "1")), [&](Game& game) {
    learnLate(game);
    game.Advance(10);
    EXPECT_TRUE(Input::IsBlocked());
    // As if the player had watched the scene on the phone.
    OwedScenes::Remove(OwedScenes::All().front().name);
    game.Advance(10);
    EXPECT_FALSE(isRunning() || Input::IsBlocked());
  });
}

TEST(StoryOnTwoDevices, AGuestsSceneIsNotPlayedInAnAccountThatHasWatchedIt) {
  constexpr int kFloor = 8;
  const SharedCloud cloud;
  Play(cloud.On("phone", At(kLastOfMaya)), [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
    SaveAll(game);
  });
  const PlayOptions tablet = cloud.On("tablet", At(kFloor));
  Play(tablet, [](Game& game) {
    GameSteps::GoHome(game);
    Story::Pay(game, kFloor);
    game.Until("the choice", [&game] { return game.Find("ChoicePanel/ok"); });
    game.Kill();
  });
  Play(tablet, [](Game& game) {
    SignIn::As(game);
    GameSteps::GoHome(game);
    game.Advance(10);
    EXPECT_FALSE(CutsceneManager::Instance->IsAnyCutsceneRunning());
    EXPECT_TRUE(OwedScenes::All().empty());
    EXPECT_EQ(Story::OpenTasks(), std::vector{kLastOfMaya});
  });
}

}  // namespace
