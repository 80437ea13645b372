#include <gmock/gmock.h>

#include "engine/audio/Audio.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SkeletonView.h"
#include "engine/draw/SpriteView.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "game/core/store/DBKeys.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/makeover/interactions/SpineProgressUiManager.h"
#include "game/meta/makeover/interactions/TaskEffects.h"
#include "game/meta/makeover/interactions/scratch/DovraneMaskUI.h"
#include "game/meta/makeover/interactions/scratch/ScratchTemplateGenerator.h"
#include "tests/driver/HandsOnStage.h"
#include "tests/driver/Play.h"
#include "tools/driver/Hands.h"
#include "tools/driver/Story.h"

namespace {

class ShippedHandsOn : public testing::TestWithParam<int> {};

// Plays hands-on records by a cutscene. A record has the number of its task, or 1000 more if it belongs to the task's
// second column.
void PlayByCommand(std::initializer_list<int> records) {
  CutsceneData scene{.name = "hands"};
  for (const int record : records) {
    scene.data.push_back({.commandName = "SpineInteractableTaskPlayCommand", .id = record});
    scene.data.back().AddParam("MainTaskId", record % 1000);
    scene.data.back().AddParam("PlayableSpineId", record);
  }
  CutsceneManager::Instance->PlayCutsceneByData(scene);
}

// Does all the work by hand in an episode, with the second option everywhere. In the end the guest must be clean and
// wear only these options, and nothing of the tasks may be left on the screen.
void PlayAllByHand(int episode, const std::function<int(Game&)>& finish) {
  Play({}, [&](Game& game) {
    GuestStage stage(game, episode, true);
    std::set<int> played;
    WalkHandsOnTasks(game, stage, [&](const std::string&) { return played.insert(finish(game)).second; });
    EXPECT_EQ(played.size(), stage.Episode().characterSpinePlayableController->playableSpines.size());

    for (const SkeletonSlot& slot : stage.Guest().skeletonAnimation->Slots()) {
      const std::vector<std::string> words = Strings::Split(slot.Name(), '-');
      if (!std::set<std::string>{"dirt", "hair", "cut", "face", "outfit", "extra"}.contains(words[0])) continue;
      EXPECT_EQ(slot.color.a, words[1] == "b" ? 1 : 0) << slot.Name();
    }
    const auto& colours = stage.Task("hair").SpineTaskChoices.SpineChoicesData[1].MyTaskChoices;
    EXPECT_EQ(stage.Guest().GetColorValue("hair-b"), colours[1].SpineSlotDetails[0].SlotColor);
    EXPECT_THAT(stage.Episode().Object().Find("hands")->GetBelow<Drawable>(), testing::IsEmpty());
    EXPECT_FALSE(game.Find("skipTask") || game.Find("taskProgress") || game.Find("taskTimer"));
    EXPECT_FALSE(CharacterSpinePlayableController::isSkipRunning);
  });
}

TEST_P(ShippedHandsOn, AFingerSolvesThem) { PlayAllByHand(GetParam(), Hands::Solve); }

TEST_P(ShippedHandsOn, TheyCanBeSkipped) { PlayAllByHand(GetParam(), Hands::Skip); }

TEST_P(ShippedHandsOn, SkippedHalfWayTheyCanBePlayedAgainInFull) {
  PlayAllByHand(GetParam(), [](Game& game) {
    auto& hands = *MakeoverEpisodeController::Instance->characterSpinePlayableController;
    Hands::Work(game);
    game.Advance(0.5);
    if (hands.TaskInPlay() && game.Find("skipTask")) game.Tap("skipTask");
    const int record = Hands::Solve(game);

    game.Until("the cutscene's end", [] { return !CutsceneManager::Instance->IsAnyCutsceneRunning(); });
    game.Advance(1);
    PlayByCommand({record});
    game.Advance(4);
    EXPECT_TRUE(hands.TaskInPlay()) << record;
    return Hands::Solve(game);
  });
}

TEST(HandsOnInTheStory, EachSnipTakesItsLockAndTheNewHairIsBeneath) {
  Play({}, [](Game& game) {
    GuestStage stage(game, 2, true);
    WalkHandsOnTasks(game, stage, [&](const std::string& thing) { return thing != "hair" && Hands::Skip(game) != 0; });
    EXPECT_TRUE(stage.Wears("cut-1") && !stage.Wears("hair-old") && !stage.Wears("hair-b"));
    Hands::Work(game);
    game.Advance(1);
    EXPECT_EQ(stage.Guest().GetAlphaValue("cut-1"), 0);
    EXPECT_TRUE(stage.Wears("hair-b") && stage.Wears("cut-2") && stage.Wears("cut-4-back"));
  });
}

TEST(HandsOnInTheStory, TheCombGoesBackToItsTray) {
  Play({}, [](Game& game) {
    GuestStage stage(game, 3, true);
    WalkHandsOnTasks(game, stage, [&](const std::string& thing) { return thing != "hair" && Hands::Skip(game) != 0; });
    game.Advance(2);
    const GameObject& comb = *stage.Episode().Object().Find("hair-1-tool");
    const Vec3 tray = comb.Position();
    Hands::Work(game);
    game.Advance(1);
    EXPECT_NEAR(Distance(comb.Position(), tray), 0, 0.1);
  });
}

TEST(HandsOnInTheStory, ACommandPlaysARecordAndOneForAnUnknownTaskEndsAtOnce) {
  Play({}, [](Game& game) {
    GuestStage stage(game, 1, true);
    PlayByCommand({999, stage.IdOf("wash")});
    game.Advance(5);
    EXPECT_TRUE(stage.IsStoryWaiting() && stage.Wears("dirt-1"));
    EXPECT_EQ(Hands::Solve(game), stage.IdOf("wash"));
    stage.UntilStoryEnds();
    EXPECT_FALSE(stage.Wears("dirt-1"));
  });
}

TEST(HandsOnInTheStory, APaidWashShowsItsScratchSceneAndIsOfferedAgainAfterAKill) {
  const DataFolder data;
  Play({.data = data}, [](Game& game) {
    constexpr int kWash = 4;
    Story::StartAt(kWash);
    game.Prefs().Set(DBKeys::Level, 2);
    GameSteps::GoHome(game);
    const GameObject& scenes =
        Template::Parse("scenes", R"({ "components": { "ScratchTemplateGenerator": { "TemplateDatas": [
      { "TaskID": 3, "Template": "#other" }, { "TaskID": 4, "Template": "#own", "TriggerDelay": 0.2 } ] } },
      "children": [ { "name": "other", "stretch": 0, "active": false }, { "name": "own", "stretch": 0, "active": false } ] })")
            ->Spawn();
    ASSERT_EQ(Story::PayNext(game), kWash);
    game.Until("the wash", [&] { return Hands::IsShowing(game); });
    ScratchTemplateGenerator::Instance->CheckForTemplate();
    Hands::Work(game);
    EXPECT_TRUE(scenes.Find("own")->IsActive() && !scenes.Find("other")->IsActive());
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    const GuestStage stage(game, 1, true);
    EXPECT_EQ(stage.Guest().GetAlphaValue("dirt-1"), 1);
    Hands::Skip(game);
    for (int stain = 1; stain <= 5; ++stain) EXPECT_EQ(stage.Guest().GetAlphaValue(Concat("dirt-", stain)), 0);
  });
}

TEST(HandsOnInTheStory, AFastForwardStopsAtAPictureToRub) {
  Play({}, [](Game& game) {
    const GuestStage stage(game, 2);
    CutsceneData scene{.name = "clue"};
    for (const char* const name : {"CutsceneWait", "ScratchPicture", "CutsceneWait"}) {
      const int id = int(scene.data.size()) + 1;
      scene.data.push_back({.commandName = name, .id = id, .requirements = {id - 1}});
      scene.data.back().AddParam("Duration", 3);
      scene.data.back().AddParam("TaskID", stage.IdOf("walls"));
    }
    scene.data.front().requirements.clear();
    CutsceneManager::Instance->PlayCutsceneByData(scene);
    CutsceneManager::Instance->SkipCutscene();
    game.Advance(10);
    EXPECT_TRUE(stage.IsStoryWaiting());
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_FALSE(game.Find("skipCutscene"));
    game.Tap("cover");
    EXPECT_GT(game.Find("cover")->Get<Dovrane::DovraneMaskUI>()->GetRevealProgress(), 0);
    EXPECT_TRUE(Hands::Uncover(game));
    game.Until("the fast-forward goes on", [] { return Clock::Scale() > 1; }, 4);
  });
}

TEST(HandsOnInTheStory, ARecordWithAPoseOfItsOwnStopsTheGuestAndMovesHimThere) {
  Play({}, [](Game& game) {
    GuestStage stage(game, 1, true);
    auto& record = stage.Episode().characterSpinePlayableController->playableSpines.front();
    record.isCustomSpine = false;
    record.isCustomPosition = true;
    record.SpinePlayData = {.SpineId = 1, .SpinePosition = {1, -6}};
    PlayByCommand({record.PlayableSpineId});
    game.Until("the skip button", [&] { return game.Find("skipTask") != nullptr; });
    EXPECT_EQ(stage.Guest().Object().LocalPosition(), Vec3(1, -6));
    EXPECT_TRUE(stage.Guest().skeletonAnimation->Current(0)->IsFinished());
    Hands::Skip(game);
    stage.UntilStoryEnds();
  });
}

TEST(HandsOnInTheStory, ASkipIsSilentUntilTheTaskIsComplete) {
  Play({}, [](Game& game) {
    GuestStage stage(game, 1, true);
    stage.Begin({"wash"});
    game.Until("the skip button", [&] { return game.Find("skipTask") != nullptr; });
    Hands::Work(game);
    game.Tap("skipTask");
    Audio::ForgetPlayed();
    game.Advance(0.4);
    EXPECT_THAT(Audio::Played(), testing::IsEmpty());
    stage.UntilStoryEnds();
    EXPECT_EQ(Audio::TimesPlayed("reward/task-done"), 1);
  });
}

TEST(HandsOnInTheStory, SoundsOfWorkNeitherPileUpNorGoOnForEver) {
  Play({}, [](Game& game) {
    const GuestStage stage(game);
    const SoundClipPtr scrub = Audio::RequireClip("room/scrub");
    RubbingSound stain, neighbour;
    stain.PlayAudio(scrub);
    game.Step();
    neighbour.PlayAudio(scrub);
    EXPECT_EQ(Audio::TimesPlayed("room/scrub"), 1);
    stain.OnRelease();
    game.Advance(0.1);
    stain.PlayAudio(scrub);
    EXPECT_EQ(Audio::TimesPlayed("room/scrub"), 2);

    const SoundClipPtr tick = Audio::RequireClip("hands/tick");
    for (const auto& [cycles, heard] : {std::pair(-1.0f, 1), {0.0f, 1}, {2.5f, 2}}) {
      Audio::ForgetPlayed();
      TaskEffects::Repeat(stage.Guest(), tick, cycles);
      game.Advance(tick->length * 4);
      EXPECT_EQ(Audio::TimesPlayed("hands/tick"), heard) << cycles;
    }
  });
}

TEST(HandsOnInTheStory, CombingMovesTheBar) {
  Play({}, [](Game& game) {
    GuestStage stage(game, 3, true);
    PlayByCommand({stage.IdOf("hair")});
    game.Until("the bar", [&] { return game.Find("taskProgress") != nullptr; });
    Hands::Work(game);
    EXPECT_NEAR(SpineProgressUiManager::Instance->GetCurrentProgress(), 0.3f, 0.1f);
  });
}

TEST(HandsOnInTheStory, PickersShowWhatWasPicked) {
  Play({}, [](Game& game) {
    GuestStage stage(game);
    const Color red{1, 0, 0, 1};
    const CharacterChoices picked{
        .SpineSlotDetails = {{.SlotName = "hair-a", .SlotSprite = Assets::Load<Sprite>("ui/circle"), .SlotColor = red}},
        .SpineSlotActions = {{"dirt-1", false}}};
    MakeOverChoiceScrollGenerator::Instance->SelectedChoiceData = &picked;
    GameObject& props = Template::Parse("props", R"({ "active": false, "children": [
      { "name": "doll", "skeleton": "guest/iris", "components": { "SpineTextureChange": {} } },
      { "name": "plain", "sprite": "ui/white", "components": { "SpineSpritePicker": { "SlotName": "hair-a", "SpineDependentImage": "#" } } },
      { "name": "bound", "sprite": "ui/white", "components": { "SpineSpritePicker": { "SlotName": "hair-a", "SpineDependentImage": "#",
        "UseBinderSprite": true, "binderImages": [ { "mySprite": "ui/slot", "SlotSprite": "ui" },
          { "mySprite": "ui/bar", "SlotSprite": "circ" }, { "mySprite": "ui/slot", "SlotSprite": "square" } ] } } },
      { "name": "spray", "burst": "hands/dye", "components": { "ParticlesSystemColorPicker": { "SlotName": "hair-a",
        "SpineDependentImage": "#", "binderImages": [ { "mySprite": "#ff0000", "SlotSprite": "ui/circle" } ] } } },
      { "name": "follows", "components": { "SpineSlotFadeUpdater": { "SlotId": "hair-a", "FollowSlotId": "dirt-2", "spineTextureChange": "#doll" } } },
      { "components": { "SpineSlotFadeUpdater": { "SlotId": "dirt-1", "CanOffWhenNotChange": true, "spineTextureChange": "#doll" } } },
      { "name": "dye", "components": { "SpineColorChangeOnTriggerInteractableTaskContainer": { "SlotId": "hair-b", "spineTextureChange": "#doll" } } } ] })")
                            ->Spawn();
    props.SetActive(true);
    props.Find("dye")->Get<BaseInteractableTaskController>()->PlayAfterComplete();
    game.Advance(1.1);
    SpineTextureChange& doll = *props.Find("doll")->Get<SpineTextureChange>();
    doll.ToggleAttachment("dirt-2", 0.5f);
    props.Find("follows")->Components().back()->Call("ChangeTexture");

    EXPECT_EQ(props.Find("plain")->Get<SpriteView>()->GetSprite()->name, "ui/circle");
    EXPECT_EQ(props.Find("bound")->Get<SpriteView>()->GetSprite()->name, "ui/bar");
    EXPECT_EQ(props.Find("spray")->Get<Particles>()->GetColor(), red);
    EXPECT_EQ(doll.GetAlphaValue("hair-a"), 0.5f);
    EXPECT_EQ(doll.GetAlphaValue("dirt-1"), 0);
    EXPECT_EQ(doll.GetColorValue("hair-b"), red);
  });
}

// The story's episode stays in memory when another one opens, and any other episode is destroyed. So the test leaves
// episode 1 both while it is the story's and while episode 3 is.
TEST(HandsOnInTheStory, AnEpisodeThatGoesAtAnyMomentOfATaskLeavesNothingWaiting) {
  Play({}, [](Game& game) {
    GuestStage stage(game, 1, true);
    MakeoverAllEpisodeManager& episodes = *MakeoverAllEpisodeManager::Instance;
    const auto& panel = MakeOverChoiceScrollGenerator::Instance;
    constexpr double kUnconfirmed = -1;
    const std::pair<std::string, double> moments[] = {
        {"face", kUnconfirmed}, {"face", 0.05}, {"face", 2}, {"outfit", 1}, {"main", 0.3}, {"wash", 2}, {"comfort", 1}};
    for (const int storyEpisode : {1, 3}) {
      for (const auto& [thing, afterOk] : moments) {
        SCOPED_TRACE(Concat(storyEpisode, " ", thing, " ", afterOk));
        const bool hasChoices = !stage.Task(thing).SpinePlayWithoutChoices;
        stage.Begin({thing});
        if (hasChoices) stage.UntilPanel();
        if (afterOk != kUnconfirmed) {
          if (hasChoices) stage.Confirm();
          game.Advance(afterOk);
        }
        episodes.ChangeCurrentEpisode(storyEpisode);
        episodes.OpenEpisode(2, MakeOverSceneViewType::Room, true);
        stage.UntilStoryEnds(3);
        EXPECT_FALSE(panel->IsOpen() || panel->CurrentSelectedMaintask || panel->SelectedChoiceData);
        EXPECT_FALSE(game.Find("skipTask") || game.Find("taskProgress"));
        episodes.OpenEpisode(1, MakeOverSceneViewType::Room, true);
        game.Advance(3);
      }
    }
  });
}

INSTANTIATE_TEST_SUITE_P(Episodes, ShippedHandsOn, testing::Range(1, 6));

}  // namespace
