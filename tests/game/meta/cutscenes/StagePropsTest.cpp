// Tests parts of cutscenes that authors may use, although the story doesn't use them yet.
#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "engine/draw/SkeletonView.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/cutscenes/engine/MyCutsceneDataUpdater.h"
#include "game/meta/cutscenes/films/FilmCommands.h"
#include "game/meta/cutscenes/films/SequencialSpinePlay.h"
#include "game/meta/cutscenes/films/SequencialSpinePlayVideo2.h"
#include "game/meta/shelf/AboutCharacterCustomScrollVal.h"
#include "game/meta/shelf/CharacterActions.h"
#include "game/meta/shelf/ItemSkins.h"
#include "game/meta/shelf/SkinSelectionTutorialArrowController.h"
#include "game/meta/shelf/SpeakerBackground.h"
#include "game/meta/shelf/StoryTextMover.h"
#include "game/meta/shelf/StoryVideoController.h"
#include "game/meta/shelf/TaskCommandData.h"
#include "game/meta/shelf/TaskProgressCanvasController.h"
#include "tests/driver/Player.h"
#include "tests/game/meta/cutscenes/Theatre.h"
#include "tools/driver/Story.h"

namespace {

using namespace Staging;

GameObject& Prop(std::string_view text) { return Template::Parse("prop", text)->Spawn(Scenes::Find("MainCanvas")); }

float XOf(const GameObject& prop, const char* child) { return prop.Find(child)->Get<Rect>()->AnchoredPosition().x; }

TEST(StageProps, AVideoShowsItsCaptionsAndSlidesItsTextsInTurn) {
  InTheatre([](Game& game, Theatre&) {
    GameObject& video = Prop(R"({ "stretch": 0, "components": {
      "StoryVideoController": { "CaptionText": "#captions/caption", "CanvasGroup": "#captions", "Player": "#film",
        "_canvas": "#captions", "skipButton": "#skip", "StoryTextMoverScript": "#",
        "CaptionData": [{ "Caption": "Free", "wait": 1 }, { "Caption": "Download", "wait": 1 }] },
      "StoryTextMover": { "AllTextMovements": [
        { "rectTransform": "#first", "targetPosition": 10, "HoldDuration": 0.2 },
        { "rectTransform": "#second", "targetPosition": 20, "WaitDuration": 0.1 }] } },
      "children": [{ "name": "film", "from": "StoryVideoTemplate2" }, { "name": "skip" },
        { "name": "captions", "group": 1, "active": false, "children": [{ "name": "caption", "text": "" }] },
        { "name": "first", "text": "1", "at": [-900, 0], "active": false },
        { "name": "second", "text": "2", "at": [900, 0], "active": false }] })");
    const auto shown = [&] {
      std::string texts;
      for (const Text* const text : video.GetBelow<Text>())
        texts += text->Object().Parent() == &video ? text->GetText() : "";
      return video.Find("captions")->GetFirstBelow<Text>()->GetText() + texts;
    };
    StoryVideoController::Instance->PlayVideoForTest();
    game.Advance(1.1);
    EXPECT_EQ(shown(), "Free1");
    game.Advance(1.5);
    EXPECT_EQ(shown(), "Download");
    EXPECT_EQ(XOf(video, "second"), 20);

    // A second run begins where the first began.
    StoryVideoController::Instance->PlayVideoForTest();
    EXPECT_EQ(XOf(video, "second"), 900);
    game.Advance(0.5);
    video.Get<StoryTextMover>()->ResetAllTextMovements();
    EXPECT_EQ(XOf(video, "first"), -900);

    bool skipped = false;
    StoryVideoController::Instance->AddSkipAction({&video, [&] { skipped = true; }});
    StoryVideoController::Instance->OnSkipClick();
    EXPECT_TRUE(skipped && Clock::Scale() == 3);
  });
}

TEST(StageProps, AFilmStepWaitsForBothItsSkeletonsOrShowsItsPicture) {
  InTheatre([](Game& game, Theatre&) {
    Prop(R"({ "stretch": 0, "components": { "SequencialSpinePlayVideo2": { "DestroyDelay": 1, "AllSpines": [
        { "skeletonAnimation": ["#a", "#b"], "AnimName": "cheer" },
        { "ObjectToTurnOn": "#still", "delayTempObjectTime": 2 }] } },
      "children": [{ "name": "a", "skeleton": "cat" }, { "name": "b", "skeleton": "cat" },
        { "name": "still", "image": "ui/tick", "active": false }] })");
    int ends = 0;
    SequencialSpinePlayVideo2::Instace->StartPlay({Forever(), [&] { ++ends; }});
    game.Until("the picture", [&] { return game.Find("still") != nullptr; });
    game.Advance(1.9);
    EXPECT_EQ(ends, 0);
    game.Advance(1.2);
    EXPECT_TRUE(ends == 1 && !SequencialSpinePlayVideo2::Instace);
  });
}

TEST(StageProps, ATouchTurnsAFilmsPageAndOnlyThat) {
  InTheatre([](Game& game, Theatre&) {
    Prop(R"({ "stretch": 0, "components": { "SequencialSpinePlayVideo2": { "AllSpines": [
        { "ObjectToTurnOn": "#first", "delayTempObjectTime": 4 }, { "ObjectToTurnOn": "#second", "delayTempObjectTime": 4 }] } },
      "children": [{ "name": "first", "image": "ui/tick", "active": false }, { "name": "second", "image": "ui/tick", "active": false }] })");
    SequencialSpinePlayVideo2::Instace->StartPlay({});
    game.TapAt({300, 300});
    game.Until("the second picture", [&] { return game.Find("second") != nullptr; }, 1);
    game.Advance(3);
    EXPECT_TRUE(game.Find("second"));
  });
}

TEST(StageProps, ATouchHurriesOnWhatOnlyPlaysAndNoMore) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    game.TapAt({900, 300});
    EXPECT_EQ(Clock::Scale(), 1);
    Lock show = CutsceneSkipController::LetTouchHurry(Forever());
    game.TapAt({900, 300});
    EXPECT_EQ(Clock::Scale(), 1) << "the second half of a double tap";
    game.Advance(0.5);
    game.TapAt({900, 300});
    EXPECT_GT(Clock::Scale(), 3);
    show.Release();
    EXPECT_EQ(Clock::Scale(), 1);
  });
}

TEST(StageProps, TheOpeningFilmsCommandWaitsForItAndDoesNotNeedIt) {
  InTheatre([](Game&, Theatre& theatre) {
    Cutscene scene;
    for (const bool hasFilm : {false, true}) {
      if (hasFilm) {
        Prop(R"({ "stretch": 0, "components": { "SequencialSpinePlay": { "AllSpines": [
            { "skeletonAnimation": "#a", "AnimName": "cheer" }] } }, "children": [{ "name": "a", "skeleton": "cat" }] })");
      }
      VideoPlayerCommand command;
      command.cutscene = &scene;
      command.Start();
      EXPECT_EQ(command.OnCompleted.IsPending(), hasFilm);
      EXPECT_LT(theatre.RealSecondsUntil(command.OnCompleted), 10);
    }
  });
}

TEST(StageProps, ASkeletonsClapIsHeard) {
  InTheatre([](Game& game, Theatre&) {
    const Ref<SkeletonView> dancer = Prop(R"({ "skeleton": "cat", "components": {
      "SpineCharacterClapSound": { "spineCharacter": "#" } } })")
                                         .Get<SkeletonView>();
    const auto claps = [&](const char* event) {
      dancer->OnEvent.Raise({.name = event});
      game.Step(2);
      return Audio::IsPlaying("level/clap");
    };
    EXPECT_FALSE(claps("bow"));
    EXPECT_TRUE(claps("WELL DONE POPUP CLAP"));
  });
}

TEST(StageProps, CallerIsNotMirroredInThePhoneFrame) {
  InTheatre([](Game& game, Theatre& theatre) {
    const Speaker caller{.spriteName = "H-calm", .speakerId = "H", .side = Side::Right, .customBg = "Default_Image"};
    theatre.WriteDialogue("call", {Line(1, "a", {At(Side::Left, "D-calm")}), Line(2, "b", {caller})});
    theatre.Start({Talk("call")});
    game.Advance(1);
    SpeakerImage& slot = Slot(Side::Right);
    slot.isPhoneActive = true;
    game.Tap("nextSpeech");
    game.Advance(1);
    const Ref<Image> backdrop = slot.Object().Find("phoneImage")->Get<Image>();
    EXPECT_TRUE(slot.IsEntered() && backdrop->Object().IsActiveInTree() && backdrop->GetSprite());
    EXPECT_EQ(slot.Object().Find("portrait")->LocalAngles().y, 0);
  });
}

TEST(StageProps, SmallWidgetsDoWhatTheirTemplatesSay) {
  InTheatre([](Game& game, Theatre&) {
    GameObject& backdrop = Prop(R"({ "components": { "SpeakerBackground": { "image": "#picture", "side": "Left" } },
      "children": [{ "name": "picture", "image": "ui/tick", "at": [50, 0] }] })");
    SpeakerBackground& background = *backdrop.Get<SpeakerBackground>();
    background.Fill("garden");
    background.Activate();
    EXPECT_EQ(XOf(backdrop, "picture"), -250);
    game.Advance(0.4);
    background.Fill("kitchen");
    game.Advance(0.7);
    EXPECT_TRUE(backdrop.IsActive() && XOf(backdrop, "picture") == 50);
    background.Hide();
    game.Advance(0.4);
    EXPECT_FALSE(backdrop.IsActive());

    GameObject& arrow = Prop(R"({ "image": "ui/tick", "alpha": 0, "components": {
      "SkinSelectionTutorialArrowController": { "image": "#" } } })");
    arrow.Get<SkinSelectionTutorialArrowController>()->ShowArrow(0);
    game.Advance(0.5);
    EXPECT_NEAR(arrow.Get<Rect>()->AnchoredPosition().y, -25, 1);
    arrow.Get<SkinSelectionTutorialArrowController>()->HideArrow();
    game.Advance(0.3);
    EXPECT_EQ(arrow.Get<Image>()->Alpha(), 0);

    GameObject& record = Prop(R"({ "stretch": 0, "components": { "AboutCharacterCustomScrollVal": {
      "TargetRectTransform": "#", "AllCharacterScrollInfo": [{ "CharacterName": "Maya", "ScrollValue": -80 }] } } })");
    for (const auto& [name, margin] : {std::pair("Maya", -80), std::pair("Nobody", -500)}) {
      record.Get<AboutCharacterCustomScrollVal>()->SetScrollValueForAboutInfo(name);
      EXPECT_EQ(record.Get<Rect>()->GetMargins().bottom, margin);
    }

    GameObject& chat = Prop(R"({ "stretch": 0, "components": { "MansionChatController": {
        "TextChatInput": "#input", "TextChatOutput": "#output", "ChatScrollbar": "#bar" } },
      "children": [{ "name": "input", "from": "control/input" }, { "name": "output", "text": "", "at": [0, 200] },
        { "name": "bar", "components": { "Scrollbar": {} } }] })");
    game.Tap("prop/input");
    game.Type("hello\n");
    game.Step(2);
    EXPECT_TRUE(chat.Find("output")->Get<Text>()->GetText().ends_with("</color>] hello\n"));
    chat.Destroy();

    GameObject::Spawn("devtools/task-progress", Scenes::Find("MainCanvas"));
    game.Step(2);
    EXPECT_TRUE(game.Shows("Command : -1"));
  });
}

TEST(StageProps, ACharactersChangesAreOnlyRevertedOnceTheyWereMade) {
  InTheatre([](Game&, Theatre&) {
    GameObject& doll = Prop(R"({ "components": {
        "CharacterActionObjectOnOffState": { "objectTOOnOff": "#hat", "stateToChange": false },
        "CharacterActionTextureChange": { "skinnedMeshRenderer": "#hat", "newMaterial": "ui/play", "oldMaterial": "ui/tick" },
        "CharacterRenderQueueChange": { "skinnedMeshRenderer": "#hat", "newRenderQueue": 7, "oldRenderQueue": 2 } },
      "children": [{ "name": "hat", "image": "ui/white", "active": false }] })");
    const Image& hat = *doll.Find("hat")->Get<Image>();
    const auto after = [&](void (BaseCharacterAction::*step)()) {
      for (BaseCharacterAction* const action : doll.GetBelow<BaseCharacterAction>()) (action->*step)();
      return Concat(int(hat.Object().IsActive()), " ", hat.GetSprite()->name, " ", hat.SortingOrder());
    };
    EXPECT_EQ(after(&BaseCharacterAction::RevertAction), "0 ui/white 0");
    EXPECT_EQ(after(&BaseCharacterAction::PerformAction), "0 ui/play 7");
    EXPECT_EQ(after(&BaseCharacterAction::RevertAction), "1 ui/tick 2");
  });
}

TEST(AuthorsTools, DeletedCommandsPassTheirRequirementsOn) {
  CutsceneDataCollection all;
  Commands& commands = all.Cutscenes.emplace_back().data;
  commands = {Waiting("1"), Command("NewTaskIntroduce", {}, {1}),
              Command("CharacterCreateAndSet", {{"RotationX", "1"}, {"RotationY", "2"}}, {2, 1}),
              Command("Wave", {{"Clip", "TalkingVariation3"}})};
  for (int id = 0; CutsceneCommandData & command : commands) command.id = ++id;
  all.SendToUpdater();
  all.CleanAnimVariation();
  MyCutsceneDataUpdater::DeleteDeletedCutsceneCommands(all.Cutscenes.front());
  ASSERT_EQ(commands.size(), 2u);
  EXPECT_EQ(commands[1].ToString(), "(3) CharacterCreateAndSet :  k:RotationY v:2");
  EXPECT_EQ(commands[1].requirements, std::vector{1});
}

TEST(AuthorsTools, ADraftBecomesACommandAndOnlyAnUnlockedSkinIsSelected) {
  TaskCommandData draft;
  draft.commandType = "CutsceneWait";
  draft.AddParam("Duration", "2");
  draft.UpdateData();
  EXPECT_EQ(draft.commandName + draft.parameters["Duration"], "CutsceneWait2");
  EXPECT_EQ(draft.ToString(), "CutsceneWait :  k:Duration v:2");

  SkinUnlockInfo skins;
  skins.SetSkinSelected(4, 1);
  EXPECT_EQ(skins.GetSkinSelected(4), -1);
  skins.UnlockSkin(4, 1);
  skins.SetSkinSelected(4, 1);
  EXPECT_EQ(skins.GetSkinSelected(4), 1);
}

}  // namespace
