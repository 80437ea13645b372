#include <gmock/gmock.h>

#include "engine/draw/Camera.h"
#include "engine/files/Assets.h"
#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "engine/run/Device.h"
#include "engine/web/FakeWeb.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/meta/makeover/characters/CameraController.h"
#include "game/meta/makeover/characters/RevealController.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/loading/QuitHelper.h"
#include "tests/driver/GuestStage.h"
#include "tests/driver/Player.h"
#include "tests/driver/QuickStory.h"
#include "tools/driver/Cutscenes.h"
#include "tools/driver/Rooms.h"
#include "tools/driver/Story.h"

namespace {

using testing::ElementsAre;

MakeoverAllEpisodeManager& EpisodeManager() { return *MakeoverAllEpisodeManager::Instance; }

int OpenEpisodeNumber() { return MakeoverEpisodeController::Instance->EpisodeID; }

std::vector<int> BuiltEpisodes() {
  std::vector<int> numbers;
  for (const auto& episode : EpisodeManager().AllEpisodes) numbers.push_back(episode->EpisodeID);
  return numbers;
}

std::string ShownStates() {
  std::string states;
  for (const MyMapTask* const thing : MyMapTaskController::instance->GetTaskOfCurrentArea())
    states += Concat(thing->GeneratedIndex);
  return states;
}

// When the camera shows a thing of the room, nothing beside the room may become visible.
void ExpectOnlyTheRoomInSight(const GuestStage& stage) {
  const Device phone = Device::Current();
  for (const int width : {1440, 2400, 2560}) {
    Device device = phone;
    device.width = width;
    Device::Change(device);
    for (const char* const thing : {"clutter", "window", "walls", "floor", "main", "second", "finish"}) {
      CameraController::instance->LookAt(stage.Task(thing).MapObjectTask, 0);
      const Box seen = Camera::Main()->WorldBox();
      EXPECT_TRUE(seen.min.x > -12.97 && seen.max.x < 12.97 && seen.min.y > -5.41 && seen.max.y < 5.41)
          << thing << " at " << width;
    }
  }
  Device::Change(phone);
  CameraController::instance->ResetData(0);
}

Player InEpisode(int number) { return Player().Level(12).Area(number).Episode(number).With("StoryEpisodeNo", number); }

TEST(Rooms, EveryThingOfEveryRoomIsRenewedByItsTaskAndOnlyItsPictureStays) {
  Play({.data = Player()}, [](Game& game) {
    GuestStage stage(game);
    std::weak_ptr<const Sprite> lastRoom;
    for (int number = 1; number <= 5; ++number) {
      Rooms::Open(game, number);
      ExpectOnlyTheRoomInSight(stage);
      const std::string room = Strings::Split(stage.Task("main").TaskSprite->name, '/').back();
      const auto picture = [&](const char* part) -> std::weak_ptr<const Sprite> {
        return Sprite::Named(Concat("room/", room.substr(0, room.rfind('-')), "/room/", part));
      };
      const auto wreck = picture("walls-old");
      stage.Begin({"clutter", "window", "finish"});
      stage.UntilStoryEnds();
      int option = 0;
      for (const char* const thing : {"walls", "floor", "main"}) stage.Choose(thing, {option++});
      stage.Begin({"second"});
      stage.UntilPanel();
      stage.Pick(0, 2);
      const auto triedOut = picture("second-a"), chosen = picture("second-c");
      stage.Confirm();
      stage.UntilStoryEnds();
      std::string states = ShownStates();
      std::erase(states, '0');  // other things that an author has put into the room
      EXPECT_EQ(states, "1112331");
      EXPECT_TRUE(wreck.expired() && triedOut.expired() && lastRoom.expired()) << room;
      EXPECT_FALSE(chosen.expired());
      if (number > 1) lastRoom = chosen;
    }
  });
}

TEST(Rooms, AnEarlierEpisodeComesWithItsRevealAndTheExitLeadsBack) {
  Play({.data = InEpisode(3)}, [](Game& game) {
    GameSteps::GoHome(game);
    const Ref<GameObject> skip = RevealController::Instance->skipButton;
    EpisodeManager().OpenEpisode(3, 2);
    EXPECT_FALSE(skip->IsActive());

    for (const int number : {1, 2}) {
      EpisodeManager().OpenEpisode(number, 2);
      EXPECT_TRUE(skip->IsActive());
      EXPECT_THAT(BuiltEpisodes(), ElementsAre(3, number));
      if (number == 1) game.Tap(skip->Name());
      game.Until("the reveal's end", [&] { return !skip->IsActive(); }, 25);
      game.Advance(1);
      EXPECT_FALSE(game.Find("play"));
      game.Tap("exit");
      game.Advance(1);
      EXPECT_TRUE(game.Find("play"));
      EXPECT_EQ(OpenEpisodeNumber(), 3);
      EXPECT_EQ(EpisodeSpineAllTaskDataController::Instance->EpisodeController->EpisodeID, 3);
      EXPECT_EQ(MakeOverChoiceScrollGenerator::Instance->EpisodeController->EpisodeID, 3);
    }
  });
}

TEST(Rooms, BetweenTwoEpisodesAVisitLeadsBackToTheLastRoom) {
  Play({.data = InEpisode(2)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Prefs().Set("ActiveAreaNo", 3);
    EpisodeManager().OpenEpisode(1, MakeOverSceneViewType::Room, false);
    RevealController::Instance->SkipReveal();
    game.Tap("exit");
    game.Advance(1);
    EXPECT_EQ(OpenEpisodeNumber(), 2) << "the next room waits for its first scene";
  });
}

TEST(Rooms, AVisitFromTheListOfEpisodesKeepsTheHudAwayUntilTheExitOrTheBackKey) {
  Play({.data = InEpisode(3)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Tap("hud/tasks");
    game.Tap("storyTab");
    game.Tap("cards/visit");
    const Ref<GameObject> skip = RevealController::Instance->skipButton;
    for (int second = 0; second < 3; ++second) {
      game.Advance(1);
      EXPECT_TRUE(skip->IsActive());
      EXPECT_FALSE(game.Find("play"));
    }
    game.Until("the reveal's end", [&] { return !skip->IsActive(); }, 25);
    game.Advance(1);
    EXPECT_FALSE(game.Find("play"));
    game.Tap("exit");
    game.Advance(1);
    EXPECT_TRUE(game.Find("play"));

    game.Tap("hud/tasks");
    game.Tap("storyTab");
    game.Tap("cards/visit");
    // The list of episodes is still closing at this moment.
    game.Advance(0.37);
    RevealController::Instance->SkipReveal();
    game.Advance(2);
    EXPECT_FALSE(game.Find("play"));
    EXPECT_TRUE(game.Find("exit"));
    EXPECT_NE(OpenEpisodeNumber(), 3);

    game.Back();
    game.Advance(1);
    EXPECT_TRUE(game.Find("play"));
    EXPECT_FALSE(game.IsPopupOpen("GameQuit"));
    EXPECT_EQ(OpenEpisodeNumber(), 3);
  });
}

TEST(Rooms, AStartShowsTheStorysRoomAndALevelLeadsBackToItsOpenView) {
  Play({.data = InEpisode(2).With("SelectedEpisode", 1).With("SelectedEpisodeView", 1)}, [](Game& game) {
    const auto views = [] {
      const MakeoverEpisodeController& open = *MakeoverEpisodeController::Instance;
      return std::tuple(open.EpisodeID, open.salon->IsActive(), open.dressUp->IsActive(), open.room->IsActive());
    };
    GameSteps::GoHome(game);
    EXPECT_EQ(views(), std::tuple(2, true, false, true));

    // The story is in episode 2. Episode 1 is only visited, and the visit ends with the scene.
    for (const int opened : {2, 1}) {
      EpisodeManager().OpenEpisode(opened, MakeOverSceneViewType::DressUp, true);
      GameSteps::EnterLevel(game, 12);
      Scenes::Load("MainScene");
      game.Until("the episode", [] {
        return MakeoverEpisodeController::Instance && MakeoverEpisodeController::Instance->IsRestored();
      });
      EXPECT_EQ(views(), opened == 2 ? std::tuple(2, false, true, false) : std::tuple(2, true, false, true));
    }

    QuitHelper::RestartGame("test");
    GameSteps::GoHome(game);
    EXPECT_EQ(views(), std::tuple(2, true, false, true));
  });
}

TEST(Rooms, TheNewestRoomOnTheDeviceStandsInForOneThatIsNot) {
  Play({.data = InEpisode(4)}, [](Game& game) {
    game.SetOnline(false);
    GameSteps::GoHome(game);
    EXPECT_EQ(OpenEpisodeNumber(), 3);
    Rooms::Open(game, 1);
    EXPECT_THAT(BuiltEpisodes(), ElementsAre(3, 1));
    EpisodeManager().OpenEpisode(4, MakeOverSceneViewType::Room, false);
    EXPECT_THAT(BuiltEpisodes(), ElementsAre(3));
    EXPECT_TRUE(MakeoverEpisodeController::Instance->room->IsActiveInTree());

    game.SetOnline(true);
    Rooms::Open(game, 4);
    EXPECT_EQ(OpenEpisodeNumber(), 4);
    EXPECT_EQ(game.Prefs().GetInt("SelectedEpisode"), 4);
  });
}

TEST(Rooms, TheStorysRoomOpensWhenItHasComeAlsoForWhoVisitsAnother) {
  Player player = Player().Level(12);
  player.Prepare([] { Story::StartAt(47); });
  Play({.data = player}, [](Game& game) {
    game.SetOnline(false);
    GameSteps::GoHome(game);
    game.UntilPopup("AllBundleDownloadPopup");
    game.Advance(1);
    game.Back();
    game.Tap("hud/tasks");
    game.Tap("storyTab");
    game.SetOnline(true);
    game.Advance(5);
    game.Web().Disturb("*makeoverepisode4", {.slow = 20});
    game.Tap("cards/download");
    game.Advance(1);
    game.Back();
    game.Advance(1);
    EpisodeManager().OpenEpisode(1, MakeOverSceneViewType::Room, false);
    RevealController::Instance->SkipReveal();
    game.Advance(1);
    EXPECT_TRUE(game.Find("exit"));
    game.Until("the new room", [] { return OpenEpisodeNumber() == 4; }, 60);
    game.Advance(1);
    EXPECT_FALSE(game.Find("exit"));
    EXPECT_TRUE(game.Find("play"));
  });
}

TEST(Rooms, AGameRestoredOnTheStartScreenOfAFreshInstallHasItsRoom) {
  Play({}, [](Game& game) {
    game.Until(
        "the main scene waits behind the start screen", [] { return bool(MakeoverAllEpisodeManager::Instance); }, 30);
    game.Advance(2);
    ASSERT_FALSE(MakeoverEpisodeController::Instance);
    game.Prefs().Set("Level", 12);
    GameSteps::GoHome(game);
    EXPECT_THAT(BuiltEpisodes(), ElementsAre(1));
  });
}

TEST(Rooms, ABundleThatCannotBeReadLeavesNoEmptyScreen) {
  Play({.data = InEpisode(4)}, [](Game& game) {
    GameSteps::GoHome(game);
    Rooms::Open(game, 4);
    EpisodeManager().ClearAndReset();
    CacheAssetBundlesController::Instance->allBundleAreasCached.clear();
    game.Step();
    EpisodeManager().GenerateInitialEpisode();
    EXPECT_THAT(BuiltEpisodes(), ElementsAre(3));
  });
}

TEST(Rooms, ASceneThatWasCutOffWaitsForItsRoomOnANewDevice) {
  constexpr int kSamirsFace = 47;
  Player player = Player().Level(30);
  player.Prepare([] { Story::StartAt(kSamirsFace); });
  const auto untilDownloaded = [](Game& game) {
    game.UntilPopup("AllBundleDownloadPopup");
    game.Until("the room has come", [&] { return !game.IsPopupOpen("AllBundleDownloadPopup"); });
  };
  Play({.data = player}, [&](Game& game) {
    GameSteps::GoHome(game);
    untilDownloaded(game);
    Story::PayNext(game);
    game.Until("its scene", [] { return Cutscenes::IsRunning(); });
    game.Advance(2);
  });
  std::filesystem::remove_all(player.Path() / "bundles");
  Play({.data = player}, [&](Game& game) {
    game.Web().Disturb("*", {.cutOff = true});
    GameSteps::GoHome(game);
    untilDownloaded(game);
    game.Advance(5);
    EXPECT_FALSE(Cutscenes::IsRunning());
    EXPECT_EQ(OpenEpisodeNumber(), 3);

    game.Web().Calm();
    game.Open("AllBundleDownloadPopup");
    game.Tap("allAreas");
    game.Until("its scene", [] { return Cutscenes::IsRunning(); }, 30);
    EXPECT_EQ(OpenEpisodeNumber(), 4);
    game.Until("the work", [&] { return game.Find("ChoicePanel/ok") || game.Find("nextSpeech"); });
    EXPECT_FALSE(game.Shows("samir-face-after"));
    Story::WatchScenes(game);
    EXPECT_THAT(Story::OpenTasks(), testing::Not(testing::Contains(kSamirsFace)));
    EXPECT_TRUE(game.Prefs().Has(Concat("E_4_T_", kSamirsFace)));
  });
}

TEST(Rooms, AHiddenPictureIsRubbedCleanBeforeTheStoryGoesOn) {
  Play({.data = Player().Stars(5)}, [](Game& game) {
    QuickStory::HomeAt(game, 21);
    Story::Pay(game, 21);
    game.Tap("ChoicePanel/ok");
    game.Until("the picture", [&] { return game.Find("hidden-kitchen-walls/frame/cover"); });
    game.Advance(10);
    EXPECT_TRUE(Cutscenes::IsRunning());
    // The strokes begin beside the picture, which must work too.
    for (const float y : {300.f, 420.f, 540.f, 660.f, 780.f}) game.Drag({200, y}, {1700, y}, 0.6);
    game.Until("the next line", [&] { return game.Find("nextSpeech"); });
    EXPECT_FALSE(game.Find("hidden-kitchen-walls"));
  });
}

TEST(Rooms, WhatHappenedOnceShowsOnThePlayersNextDevice) {
  for (const bool hasHappened : {false, true}) {
    const std::string states =
        Concat(R"([{"Key":"main","Value":3},{"Key":"MapMoment_Fountain","Value":)", int(hasHappened), "}]");
    Play({.data = InEpisode(4).With("Map1_Area_4", states)}, [&](Game& game) {
      GameSteps::GoHome(game);
      Rooms::Open(game, 4);
      game.Advance(1);
      EXPECT_EQ(Scenes::Find("fountain0/spring") != nullptr, hasHappened);
    });
  }
}

TEST(Rooms, ASaveThatKnowsOnlyItsQuestsGetsTheLookThatTheyLeft) {
  Play({.data = Player().Level(30).Prepare([] { Story::StartAt(9); })}, [](Game& game) {
    GuestStage stage(game);
    EXPECT_EQ(ShownStates(), "1111000");
    EXPECT_TRUE(stage.Wears("hair-a") && stage.Wears("outfit-old"));
    EXPECT_FALSE(stage.Wears("dirt-1") || stage.Wears("hair-old"));
    EXPECT_GE(stage.Episode().GetSaloonChoiceTaskID(), 0);
    EXPECT_EQ(stage.Episode().GetDressUpChoiceTaskID(), -1);

    for (const int quest : {8, 9}) {
      const std::string fields = Concat(R"("offObject": "#", "taskNumber": )", quest);
      const auto prop =
          Template::Parse("prop", Concat(R"({ "components": { "CheckTaskCompleteAfterOnOff": {)", fields, "} } }"));
      EXPECT_EQ(prop->Spawn().IsActive(), quest == 9);
    }
  });
}

TEST(Rooms, AViewButtonOpensWithItsFirstChoice) {
  Play({.data = Player().Level(20)}, [](Game& game) {
    GuestStage stage(game);
    game.Tap("roomView");
    game.Advance(1.2);
    game.Tap("roomView");
    EXPECT_TRUE(game.Shows("chosen something"));
    game.Advance(0.9);
    EXPECT_FALSE(game.Shows("chosen something"));

    stage.Choose("hair", {1});
    EXPECT_TRUE(game.Find("firstTime"));
    const Vec2 salon = game.PointOf("salonView");
    game.Tap("salonView");
    game.TapAt(salon);
    stage.UntilPanel();
    EXPECT_EQ(game.Prefs().GetInt("isSaloonHintShowen"), 1);
    game.Tap("ChoicePanel/close");
    game.Advance(2);
    EXPECT_TRUE(game.Find("play"));
    EXPECT_FALSE(game.Find("firstTime"));

    stage.Choose("main", {0});
    game.Tap("roomView");
    EXPECT_NEAR(Camera::Main()->Size(), stage.Task("main").MapObjectTask.cameraZoomData.orthosize, 0.01);
    stage.UntilPanel();
    stage.Pick(0, 2);
    stage.Confirm();
    game.Advance(4);
    EXPECT_EQ(ShownStates(), "0000300");

    game.Tap("roomView");
    stage.UntilPanel();
    stage.Pick(0, 1);
    game.Back();
    game.Advance(2);
    EXPECT_FALSE(game.IsPopupOpen("GameQuit"));
    game.Tap("roomView");
    stage.UntilPanel();
    EXPECT_EQ(ShownStates(), "0000200") << "a pick is kept as it is made";
  });
}

}  // namespace
