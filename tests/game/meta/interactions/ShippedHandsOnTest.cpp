#include <gmock/gmock.h>

#include "engine/draw/SkeletonView.h"
#include "game/core/store/DBKeys.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/makeover/interactions/scratch/ScratchTemplateGenerator.h"
#include "tests/driver/HandsOnStage.h"
#include "tests/driver/Play.h"
#include "tools/driver/Hands.h"
#include "tools/driver/Story.h"

namespace {

class ShippedHandsOn : public testing::TestWithParam<int> {};

// A second column's record is 1000 above its task.
void PlayByCommand(std::initializer_list<int> records) {
  CutsceneData scene{.name = "hands"};
  for (const int record : records) {
    scene.data.push_back({.commandName = "SpineInteractableTaskPlayCommand", .id = record});
    scene.data.back().AddParam("MainTaskId", record % 1000);
    scene.data.back().AddParam("PlayableSpineId", record);
  }
  CutsceneManager::Instance->PlayCutsceneByData(scene);
}

// Whoever has picked the second option everywhere ends with it alone, clean, and with nothing left on the screen.
void PlayAllByHand(int episode, const std::function<int(Game&)>& finish) {
  Play({}, [&](Game& game) {
    GuestStage stage(game, episode, true);
    std::set<int> played;
    WalkHandsOnTasks(game, stage, [&](const std::string&) { return played.insert(finish(game)).second; });
    EXPECT_EQ(played.size(), stage.Episode().characterSpinePlayableController->playableSpines.size());

    for (const SkeletonSlot& slot : stage.Guest().skeletonAnimation->Slots()) {
      const std::vector<std::string> words = Strings::Split(slot.Name(), '-');
      if (!std::set<std::string>{"dirt", "hair", "face", "outfit", "extra"}.contains(words[0])) continue;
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
    if (hands.RecordInPlay() && game.Find("skipTask")) game.Tap("skipTask");
    const int record = Hands::Solve(game);

    game.Until("the cutscene's end", [] { return !CutsceneManager::Instance->IsAnyCutsceneRunning(); });
    game.Advance(1);
    PlayByCommand({record});
    game.Advance(4);
    EXPECT_TRUE(hands.RecordInPlay()) << record;
    return Hands::Solve(game);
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

TEST(HandsOnInTheStory, APaidWashShowsItsScratchSceneAndSurvivesAKill) {
  const DataFolder data;
  Play({.data = data}, [](Game& game) {
    constexpr int kWash = 4;
    Story::StartAt(kWash);
    game.Prefs().Set(DBKeys::Level, 2);
    Manor::GoHome(game);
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
    for (int stain = 1; stain <= 5; ++stain) EXPECT_EQ(stage.Guest().GetAlphaValue(Concat("dirt-", stain)), 0);
    EXPECT_FALSE(Hands::IsShowing(game));
  });
}

INSTANTIATE_TEST_SUITE_P(Episodes, ShippedHandsOn, testing::Range(1, 6));

}  // namespace
