#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/files/Assets.h"
#include "engine/input/Keyboard.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Rect.h"
#include "game/meta/cutscenes/dialogue/MansionChatArea.h"
#include "game/meta/cutscenes/dialogue/SpeakerEmotion.h"
#include "game/meta/cutscenes/dialogue/SpeakerEmotionCollection.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/cutscenes/films/SequencialSpinePlayVideo2.h"
#include "game/meta/cutscenes/pages/NewspaperManager.h"
#include "game/meta/cutscenes/transitions/EffectController.h"
#include "game/meta/cutscenes/transitions/NightLight.h"
#include "game/meta/cutscenes/transitions/VignetteView.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/shelf/DogBarking.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "tests/game/meta/cutscenes/Theatre.h"
#include "tools/driver/Story.h"

class FailsToWake final : public CutsceneCommand {
  void Awake() override { throw std::runtime_error("overslept"); }
};
REGISTER(FailsToWake);

namespace {

using namespace Staging;

TEST(Cutscenes, OneWhoseStartFailsEndsAndLetsTheNextOnePlay) {
  InTheatre([](Game& game, Theatre& theatre) {
    EXPECT_TRUE(theatre.Start({Waiting("1"), Command("FailsToWake")}).IsResolved());
    EXPECT_TRUE(theatre.HasLogged("Cutscene test have error, Error : overslept"));
    game.Advance(1);
    EXPECT_FALSE(IsHudHidden());
    EXPECT_NEAR(theatre.RealSecondsUntil(theatre.Start({Waiting("1")})), 1, 0.05);
    EXPECT_EQ(theatre.heard, "[][]");
  });
}

TEST(Cutscenes, EachModeHasItsOwnPace) {
  InTheatre([](Game& game, Theatre& theatre) {
    using enum CutsceneExecutionMode;
    theatre.Write("inner", {Waiting("1")});
    const CutsceneCommandData inner = Command("SubCutscene", {{"TaskGroupId", "inner"}});
    const CutsceneCommandData rest = Command("SetDefaultCommand", {{"Duration", "0.5"}});
    const CutsceneCommandData page = Command("CreateNewspaper", {{"Id", "2"}});
    const CutsceneCommandData iris = Command("SomeTimeLaterTransition", {{"IsHideMode", "True"}});
    const CutsceneCommandData skin = Command("StartSkinSelection", {{"ItemId", "1"}});
    const std::tuple<CutsceneExecutionMode, Commands, double> cases[] = {
        {Skip, {Waiting("1"), inner, iris}, 0},
        // A command that can't be skipped ends the skip. This command and all later ones are played.
        {Skip, {Waiting("1"), rest, Waiting("1")}, 1.5},
        {Startup, {Waiting("1"), inner, rest, page, page, skin, Talk("nothing")}, 0},
        {Promo, {Waiting("1"), inner, rest, page, iris, skin}, 2.7},
        {MapPromo, {Waiting("1"), inner, rest, skin}, 1.2}};
    for (const auto& [mode, commands, seconds] : cases) {
      theatre.Write("test", commands);
      const std::shared_ptr<Cutscene> scene = CutsceneManager::Instance->GetCutscene("test");
      scene->ExecutionMode = mode;
      EXPECT_NEAR(theatre.RealSecondsUntil(scene->Start()), seconds, 0.1) << int(mode);
      EXPECT_FALSE(PopupManager::Instance->IsAnyPopupOpen() || Scenes::Find("SomeTimeLaterCanvas")) << int(mode);
    }
    EXPECT_EQ(game.Get<NewspaperManager>()->CutsceneNewspapers.size(), 1u);
  });
}

TEST(Cutscenes, ANightEndsWithTheNextHourOrTheScene) {
  InTheatre([](Game& game, Theatre& theatre) {
    Commands commands;
    for (const char* const isNight : {"True", "False", "True"}) {
      commands.push_back(Command("SomeTimeLaterTransition", {{"IsHideMode", "True"}}));
      commands.push_back(Command("SomeTimeLaterTransition", {{"IsHideMode", "False"}, {"IsNight", isNight}}));
    }
    const Promise<> end = theatre.Start(commands);
    const GameObject& sky = *NightLight::Instance->Object().Find("sky");
    EXPECT_FALSE(sky.IsActive());
    game.Until("the night", [&] { return sky.IsActive(); });
    game.Until("the next day", [&] { return !sky.IsActive(); });
    game.Until("the next night", [&] { return sky.IsActive(); });
    game.Until("the end", [&] { return end.IsResolved(); });
    game.Until("the dawn", [&] { return !sky.IsActive(); }, 2);
  });
}

TEST(Cutscenes, TheCameraMovesInHalfASecondAndGoesBackUnawaited) {
  InTheatre([](Game& game, Theatre& theatre) {
    const Camera& camera = *Camera::Main();
    const Vec3 home = camera.Object().Position();
    const float size = camera.Size();
    const Promise<> moved = theatre.Start({Command("CameraSetCommand", {{"XPos", "1.5"}, {"OrthoSize", "3"}})});
    EXPECT_NEAR(theatre.RealSecondsUntil(moved), 0.5, 0.05);
    EXPECT_NEAR(camera.Object().Position().x, 1.5, 0.01);
    EXPECT_NEAR(camera.Size(), 3, 0.01);
    EXPECT_TRUE(theatre.Start({Command("CameraSetCommand", {{"ResetData", "True"}})}).IsResolved());
    game.Advance(0.6);
    EXPECT_NEAR((camera.Object().Position() - home).Length(), 0, 0.01);
    EXPECT_NEAR(camera.Size(), size, 0.01);
  });
}

TEST(Cutscenes, CommandsChangeTheRoomAndLeaveForALevel) {
  InTheatre([](Game& game, Theatre& theatre) {
    game.Prefs().Set("ActiveEpisodeNo", 2);
    EXPECT_TRUE(theatre.Start({Command("SetEpisodeCommand"), Command("SetDefaultCommand")}).IsResolved());
    game.Advance(1);
    EXPECT_EQ(game.Prefs().GetInt("StoryEpisodeNo"), 2);
    EXPECT_EQ(MakeoverStage::Episode(), 2);
    EXPECT_TRUE(theatre.Start({Command("SetEpisodeCommand", {{"EpisodeNumber", "1"}})}).IsResolved());
    EXPECT_EQ(MakeoverAllEpisodeManager::OnScreenEpisode, 1);
    EXPECT_EQ(game.Prefs().GetInt("StoryEpisodeNo"), 2);

    const Promise<> end = theatre.Start({Waiting("1"), Command("StartMatch3")});
    CutsceneManager::Instance->SkipCutscene();
    game.Until("the main scene has gone", [] { return !CutsceneManager::Instance; });
    EXPECT_TRUE(end.IsResolved());
    EXPECT_EQ(Clock::Scale(), 1);
    GameSteps::GoHome(game);
  });
}

TEST(Cutscenes, AFilmIsWaitedForAndLeavesAFastForwardOn) {
  InTheatre([](Game& game, Theatre& theatre) {
    theatre.Start(
        {Command("StoryVideoPlayCommand", {{"templateName", "StoryVideoTemplate2"}, {"AreaID", "1"}}), Waiting("9")});
    CutsceneManager::Instance->SkipCutscene();
    game.Advance(1);
    EXPECT_EQ(theatre.States(), "SI");
    game.Until("the film's end", [] { return Theatre::States() == "CS"; }, 30);
    EXPECT_EQ(Clock::Scale(), 3);
    game.Advance(1);
    EXPECT_FALSE(SequencialSpinePlayVideo2::Instace);
  });
}

TEST(Cutscenes, TheFourthEpisodeOpensWithTheFilmOfItsDownload) {
  Player player = Player().Level(8);
  player.Prepare([] { Story::StartAt(42); });
  Play({.data = player}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Until("the download", [] { return MyAssetBundleManager::instance->IsAreaLocallyCached(4); }, 60);
    game.Until("its popup has gone", [] { return GameSteps::OpenPopups().empty(); }, 60);
    Story::PayNext(game);
    game.Until("the film", [] { return bool(SequencialSpinePlayVideo2::Instace); });
    game.UntilShows("nine hundred mosses", 30);
  });
}

TEST(Cutscenes, TheDogBarksFromItsSideUntilItIsHushed) {
  InTheatre([](Game& game, Theatre&) {
    const auto bark = [](Parameters parameters) {
      Cutscene scene;
      DogBarking& command = static_cast<DogBarking&>(*scene.commandList.emplace_back(std::make_unique<DogBarking>()));
      command.cutscene = &scene;
      command.commandData = Command("DogBarking", std::move(parameters));
      command.ProcessCommandData();
      EXPECT_TRUE(scene.Start().IsResolved());
    };
    for (const auto& [angle, place] : {std::pair("RightTop", "rightTop"), std::pair("right", "left")}) {
      bark({{"IsShow", "True"}, {"Angle", angle}});
      EXPECT_TRUE(game.Find(Concat("Transitions/", place, "/bark"))) << angle;
      bark({{"IsShow", "False"}});
      game.Step(1);
      EXPECT_EQ(Scenes::Find("Transitions")->ChildCount(), 0);
    }
  });
}

TEST(Dialogues, AllSixPlacesThinkAndSuspenseLastsForItsLine) {
  InTheatre([](Game& game, Theatre& theatre) {
    using enum Side;
    const auto emotions = Assets::Load<SpeakerEmotionCollection>(SpeakerEmotion::EmotionCollectionPath);
    const SpritePtr key = emotions->GetByName("old-key")->Icon;
    emotions->Emotions.push_back({"mark", ChatEmotionType::Mark, nullptr, key});
    emotions->Emotions.push_back({"long", ChatEmotionType::BubbleLong, nullptr, key});
    std::vector<Speaker> cast = {At(Left, "D-calm"),  At(Leftin, "G-calm"),  At(LeftLast, "S-calm"),
                                 At(Right, "R-calm"), At(Rightin, "H-calm"), At(RightLast, "P-calm")};
    const std::pair<Side, const char*> turns[] = {
        {Leftin, "mark"}, {LeftLast, "long"}, {Rightin, "long"}, {RightLast, "mark"}, {RightLast, "old-key"}};
    std::vector<Speech> lines;
    for (const auto& [side, thought] : turns) {
      for (Speaker& speaker : cast) speaker.emotionTemplateName = thought;
      lines.push_back(
          {.text = "x", .side = side, .speakersList = cast, .suspenseSpriteName = side == Leftin ? "x" : ""});
    }
    theatre.WriteDialogue("crowd", lines);
    const Promise<> end = theatre.Start({Talk("crowd")});
    for (const auto& [side, thought] : turns) {
      game.Advance(1.5);
      EXPECT_EQ(bool(game.Find("suspense")), side == Leftin);
      for (const Speaker& speaker : cast) {
        EXPECT_TRUE(Slot(speaker.side).IsEntered());
        EXPECT_EQ(bool(Slot(speaker.side).emotion), speaker.side == side) << thought;
      }
      game.Tap("nextSpeech");
    }
    EXPECT_LT(theatre.RealSecondsUntil(end), 1);
  });
}

TEST(Names, ThePopupRisesAboveTheKeyboardAndItsDoneKeyAnswers) {
  InTheatre([](Game& game, Theatre& theatre) {
    Keyboard::SetSupported(true);
    const Promise<> end = theatre.Start({Command("PetNameEnter", {{"PetName", "Cat"}})});
    game.Advance(1);
    const GameObject& popup = PopupManager::Instance->FindOpen("PetNameEnterPopup")->Object();
    EXPECT_NEAR(popup.LocalPosition().y, 0.27 * popup.Get<Rect>()->ParentRect()->Height(), 1);
    Keyboard::Current()->Close(Keyboard::Status::Cancelled);
    game.Advance(0.2);
    EXPECT_EQ(popup.LocalPosition().y, 0);

    game.Tap("PetNameEnterPopup/name");
    game.Advance(0.2);
    Keyboard::Current()->SetText("Mia ");
    Keyboard::Current()->Close(Keyboard::Status::Done);
    EXPECT_LT(theatre.RealSecondsUntil(end), 0.25);
    EXPECT_EQ(game.Prefs().GetText("CatName"), "Mia");

    theatre.Start({Command("PetNameEnter", {{"PetName", "Cat"}})});
    game.Advance(1);
    game.Tap("PetNameEnterPopup/ok");
    game.Advance(1);
    EXPECT_EQ(game.Prefs().GetText("CatName"), "Mia") << "asked again, he only confirms";
  });
}

TEST(Names, EmptyNameKeepsTheOldOneOrUsesALocalDefault) {
  InTheatre([](Game& game, Theatre& theatre) {
    MyLocalizationManager::Instance->ChangeLanguage("ja");
    // Some players have chosen a name in their profile before the story asks for one ("Ann"). Players who sign in
    // without a name get a number, which doesn't count as a name.
    for (const std::string own : {"", "Ann", "UserN538"}) {
      const bool isChosen = own == "Ann";
      game.Prefs().Set("GamePlayerName", isChosen ? "" : own);
      game.Prefs().Set("Login_UserName", own);
      const Promise<> end = theatre.Start({Command("PlayerNameEnter")});
      game.Advance(1);
      if (own.empty()) game.Find("NameEnterPopup/name")->Get<InputField>()->SetText("\u2065");
      game.Tap("NameEnterPopup/ok");
      EXPECT_LT(theatre.RealSecondsUntil(end), 1);
      const std::string name = isChosen ? own : "ボス";
      EXPECT_EQ(game.Prefs().GetText("GamePlayerName"), name);
      EXPECT_EQ(game.Prefs().GetText("Login_UserName"), name);
    }
  });
}

TEST(Vignette, ItsSpotFollowsATargetUntilItIsHidden) {
  InTheatre([](Game& game, Theatre&) {
    GameObject& target = GameObject::Create("lamp");
    target.Add<VignetteEffectTargetObject>();
    EffectController::Instance->SetVignetteEffect({.isShow = true,
                                                   .intensity = 0.9f,
                                                   .smoothness = 0.4f,
                                                   .scaleMultiplier = 1,
                                                   .canFollow = true,
                                                   .objToFollowName = "lamp"});
    const VignetteView& view = *game.Get<VignetteView>();
    target.SetPosition(Camera::Main()->Object().Position() + Vec3(1, -0.5f, 0) * Camera::Main()->Size());
    game.Step(2);
    EXPECT_NEAR(view._material->_TextureOffset.x, -1, 0.01);
    EXPECT_NEAR(view._material->_TextureOffset.y, 0.5, 0.01);
    EffectController::Instance->SetVignetteEffect({});
    game.Step(2);
    EXPECT_FALSE(view._material || view.IsRunning());
  });
}

}  // namespace
