#include <gmock/gmock.h>

#include "engine/draw/SkeletonView.h"
#include "engine/json/Json.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "game/meta/cutscenes/commands/SkinSetCollection.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MakeOverMapObjectsToolManager.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "tests/driver/Player.h"

namespace {

using testing::ElementsAre;

constexpr int kLamp = 1, kSofa = 2, kPair = 3;
constexpr char kSaved[] = "Map1_Area_1";

// The things in the test's room. The lamp has two states. The sofa has five, and the player can choose between the last
// two. The pair changes together.
constexpr char kTasks[] = R"([
  { "MainTaskID": 1, "makeoverTaskType": "Decoration", "IsMapObjectTask": true, "MapObjectTask": { "AllTasks": [
    { "AnimatedItem": "rooms/parlour/window-old" },
    { "AnimatedItem": "rooms/parlour/window-new", "IdleItem": "rooms/parlour/finish-new", "Clip": { "length": 1, "tracks": { "y": [[0, 1], [1, 0]] } } } ] } },
  { "EpisodeID": 1, "MainTaskID": 2, "makeoverTaskType": "Decoration", "IsMapObjectTask": true, "MapObjectTask": {
    "AllTasks": [ { "AnimatedItem": "rooms/parlour/main-old" }, { "AnimatedItem": "rooms/parlour/clutter-new" },
      { "AnimatedItem": "rooms/parlour/main-a", "Clip": { "length": 0.8, "tracks": { "y": [[0, 1], [0.8, 0]] } } },
      { "AnimatedItem": "rooms/parlour/main-b", "LeadIn": 0.8, "Clip": { "length": 1.2, "tracks": { "y": [[0, 1], [1, 0]] } },
        "ConfirmedClip": { "length": 1.2, "tracks": { "y": [[0, 1], [1, 0]] } } }, { "AnimatedItem": "rooms/parlour/main-c" } ],
    "AllTaskChoices": [ { "ElementID": 3 }, { "ElementID": 4 } ] } },
  { "MainTaskID": 3, "makeoverTaskType": "Decoration", "IsMapObjectTask": true, "MapObjectTask": { "AllTasks": [
    { "AnimatedItem": "rooms/parlour/second-old" }, { "AnimatedItem": "rooms/parlour/second-a" }, { "AnimatedItem": "rooms/parlour/second-b" } ] } },
  { "MainTaskID": 4, "makeoverTaskType": "Decoration", "IsMapObjectTask": true } ])";

std::string Thing(const std::string& key, int id) {
  return Concat(
      R"({ "name": ")", key,
      R"(", "components": { "MyMapTask": { "MyTaskParent": "#", "TargetObjForAnimation": "#", "MainTaskID": )", id,
      R"(, "DatabaseKey": ")", key, R"(" } } })");
}

// Builds a room in place of the parlour.
void BuildRoom(Game& game, const std::string& things, const std::string& playables) {
  GameSteps::GoHome(game);
  MakeoverAllEpisodeManager::Instance->ClearAndReset();
  const std::string text =
      Concat(R"({ "from": "room/episode", "components": { "MakeoverEpisodeController": { "EpisodeID": 1 },
    "EpisodeAllMainTaskHolder": { "AllMainTasks": )",
             kTasks, R"( } }, "children": [ { "name": "area", "children": [)", things, R"(],
    "components": { "MyTaskDataSaveForArea": { "AreaIndex": 1 }, "MyMapAreaAnimationsController": { "Area_Tasks": [)",
             playables, "] } } } ] }");
  Template::Parse("fixture", text)->Spawn();
  game.Step(3);
}

void BuildLampAndSofa(Game& game) {
  BuildRoom(game, Thing("lamp", kLamp) + "," + Thing("sofa", kSofa),
            R"({ "TaskID": 1, "Playable": "#lamp" }, { "TaskID": 2, "Playable": "#sofa" })");
}

MyMapTask& ThingOf(int id) { return *MyMapTaskController::instance->GetPlayable(id)->GetTask(); }

std::vector<std::string> ShownBy(int id) {
  std::vector<std::string> names;
  for (const GameObject* const child : ThingOf(id).MyTaskParent->Children()) {
    if (child->IsActive()) names.push_back(child->Name());
  }
  return names;
}

struct Story : Tracked {
  void Ask(int id, MakeOverTaskType kind = MakeOverTaskType::Decoration) {
    MyMapTaskController::instance->PlayTask({id, 1, kind}, {this, [this](bool played) { answers.push_back(played); }});
  }
  std::vector<bool> answers;
};

TEST(MapTasks, AStepIsStoredAtOnceAndShownAtRestAfterARestart) {
  const DataFolder data = Player();
  Play({.data = data}, [](Game& game) {
    BuildLampAndSofa(game);
    EXPECT_FALSE(game.Prefs().Has(kSaved));
    Story story;
    story.Ask(kLamp);
    EXPECT_EQ(game.Prefs().GetText(kSaved), R"([{"Key":"lamp","Value":1},{"Key":"sofa","Value":0}])");
    EXPECT_THAT(ShownBy(kLamp), ElementsAre("leaving", "window-new"));
    game.Advance(1.2);
    EXPECT_THAT(ShownBy(kLamp), ElementsAre("window-new"));
  });
  Play({.data = data}, [](Game& game) {
    BuildLampAndSofa(game);
    EXPECT_THAT(ShownBy(kLamp), ElementsAre("finish-new"));
    EXPECT_FALSE(ThingOf(kLamp).MyAnim);

    // The lamp is already in its last state. When it is asked for the next one, it plays the last animation again, and
    // then shows the same look at rest.
    ThingOf(kLamp).PlayAnimation(IAreaAnimPlayble::kNextState, {}, false);
    game.Advance(1.2);
    EXPECT_THAT(ShownBy(kLamp), ElementsAre("finish-new"));
    EXPECT_EQ(ThingOf(kLamp).IDBeforeAnimPlay(), 1);
  });
}

TEST(MapTasks, AnAreaWithOneThingKeepsItsStateAndBadTextsGiveTheDefaults) {
  Play({.data = Player()}, [](Game& game) {
    BuildRoom(game, Thing("lamp", kLamp), R"({ "TaskID": 1, "Playable": "#lamp" })");
    ThingOf(kLamp).PlayAnimation(1, {}, false);
    EXPECT_EQ(game.Prefs().GetText(kSaved), R"([{"Key":"lamp","Value":1}])");

    MyTaskDataSaveForArea& store = *MyMapTaskController::instance->GetDataSaveSystem();
    for (const char* const text : {"", "[{", "7", R"([{"Key":"","Value":3}])"}) {
      game.Prefs().Set(kSaved, text);
      store.LoadData();
      EXPECT_THAT(store.MyData, ElementsAre(KeyValueData{"lamp", 0})) << text;
    }
    game.Prefs().Set(kSaved, R"([{"Key":"gone","Value":2},{"Key":"lamp","Value":-5},{"Key":"lamp","Value":9}])");
    store.LoadData();
    ThingOf(kLamp).GenerateCurrentState();
    EXPECT_THAT(store.MyData, ElementsAre(KeyValueData{"gone", 2}, KeyValueData{"lamp", 0}, KeyValueData{"lamp", 9}));
  });
}

TEST(MapTasks, StatesBeforeTheFirstChoicePlayWithoutThePanel) {
  Play({.data = Player().With(kSaved, R"([{"Key":"sofa","Value":1}])")}, [](Game& game) {
    BuildLampAndSofa(game);
    Story story;
    story.Ask(kSofa);
    game.Advance(0.8 + 0.1 + 1.5 - 0.05);
    EXPECT_THAT(story.answers, ElementsAre());
    game.Advance(0.1);
    EXPECT_THAT(story.answers, ElementsAre(true));
    EXPECT_THAT(ShownBy(kSofa), ElementsAre("main-a"));
    EXPECT_EQ(MyMapTaskController::LastPlayed, std::pair(1, kSofa));
    EXPECT_FALSE(MakeOverChoiceScrollGenerator::Instance->IsOpen());
  });
  for (const int saved : {2, 4}) {
    Play({.data = Player().With(kSaved, Concat(R"([{"Key":"sofa","Value":)", saved, "}]"))}, [](Game& game) {
      BuildLampAndSofa(game);
      Story story;
      story.Ask(kSofa);
      game.Advance(4);
      EXPECT_TRUE(MakeOverChoiceScrollGenerator::Instance->IsOpen());
      EXPECT_THAT(ShownBy(kSofa), ElementsAre("main-b"));
      EXPECT_THAT(story.answers, ElementsAre());
    });
  }
}

TEST(MapTasks, TheOldLookGoesAsTheChoiceOpensAndIsNeverSeenAgain) {
  Play({.data = Player().With(kSaved, R"([{"Key":"sofa","Value":2}])")}, [](Game& game) {
    BuildLampAndSofa(game);
    Story story;
    story.Ask(kSofa);
    EXPECT_THAT(ShownBy(kSofa), ElementsAre("leaving", "main-b"));
    ThingOf(kSofa).TryState(4, false);
    // A sync brings changes of another device to the same room. The option that is being tried out stays visible.
    MyMapTaskController::instance->SaveAreaData({{"lamp", 1}, {"sofa", 2}});
    EXPECT_THAT(ShownBy(kLamp), ElementsAre("finish-new"));
    EXPECT_THAT(ShownBy(kSofa), ElementsAre("main-c"));
    ThingOf(kSofa).TryState(3, false);
    ThingOf(kSofa).PlayAnimation(3, {&story, [&](bool played) { story.answers.push_back(played); }}, true);
    for (int frame = 0; frame < 20; ++frame, game.Step()) EXPECT_THAT(ShownBy(kSofa), ElementsAre("main-b"));
    // The first touch skips the work of the tools, the second one the rest.
    for (const bool isOver : {false, true}) {
      game.TapAt({300, 300});
      game.Advance(0.15);
      EXPECT_EQ(story.answers.size(), size_t(isOver));
    }
    EXPECT_THAT(ShownBy(kSofa), ElementsAre("main-b"));
  });
}

TEST(MapTasks, AGroupChangesTogetherAndTheStoryHearsEachTaskOnce) {
  Play({.data = Player().With(kSaved, R"([{"Key":"left","Value":1}])")}, [](Game& game) {
    BuildRoom(
        game,
        Concat(Thing("left", kPair), ",", Thing("right", kPair), ",", Thing("stateless", 4),
               R"(, { "name": "pair", "components": { "MyAreaTaskGroup": { "TaskGroup": ["#left", "#right"] } } })"),
        R"({ "TaskID": 4, "Playable": "#stateless" }, { "TaskID": 3, "Playable": "#pair" }, { "TaskID": 5 })");
    EXPECT_EQ(MyMapTaskController::instance->GetTaskOfCurrentArea().back()->DatabaseKey, "stateless");
    Story story;
    story.Ask(kPair);
    game.Advance(2);
    EXPECT_EQ(game.Prefs().GetText(kSaved), R"([{"Key":"left","Value":2},{"Key":"right","Value":2}])");
    EXPECT_THAT(story.answers, ElementsAre(true));

    // None of these can be played: a thing without states, a task without a thing, an unknown task, a wrong kind, and a
    // kind that doesn't exist.
    story.answers.clear();
    for (const int id : {4, kLamp, 99}) story.Ask(id);
    story.Ask(kPair, MakeOverTaskType::Saloon);
    story.Ask(kPair, MakeOverTaskType(7));
    EXPECT_THAT(story.answers, ElementsAre(false, false, false, false, false));
  });
}

TEST(MapTasks, ARebuildThatIsClearedDoesNotPlayAfterAll) {
  Play({.data = Player().With(kSaved, R"([{"Key":"sofa","Value":4}])")}, [](Game& game) {
    BuildLampAndSofa(game);
    ThingOf(kSofa).PlayGiven(0);
    game.Advance(0.2);
    EXPECT_THAT(ShownBy(kSofa), ElementsAre("main-old"));
    EXPECT_EQ(ThingOf(kSofa).IDBeforeAnimPlay(), 4);

    ThingOf(kSofa).PlayGiven(0);
    ThingOf(kSofa).ClearRunningAnimation();
    ThingOf(kSofa).GenerateTempStateOnDemand(4, false);
    game.Advance(0.2);
    EXPECT_THAT(ShownBy(kSofa), ElementsAre("main-c"));
  });
}

void RunOneOff(const std::string& name) {
  CutsceneData scene{.name = "one-off"};
  scene.data.push_back({.commandName = "MapTaskPlay_CMD", .id = 1});
  scene.data.back().AddParam("SceneObjectObjectUniqueName", name);
  CutsceneManager::Instance->PlayCutsceneByData(scene);
}

TEST(MapTasks, AOneOffAnimationIsRememberedAndAMissingOneDoesNotHoldTheStory) {
  const auto build = [](Game& game) {
    BuildRoom(game, Thing("lamp", kLamp) + R"(, { "name": "breaking", "components": { "MapTaskPlayInScene": {
        "TempSaveString": "lampBroke", "MapTask": "#lamp", "IdleState": "#shards", "MyAnim": "#holder", "Holder": "#holder" } },
      "children": [ { "name": "holder", "active": false, "clips": "room/hang", "children": [ { "name": "shards", "active": false } ] } ] })",
              R"({ "TaskID": 1, "Playable": "#lamp" })");
  };
  const auto isOver = [] { return !CutsceneManager::Instance->IsAnyCutsceneRunning(); };
  const DataFolder data = Player();
  Play({.data = data}, [&](Game& game) {
    build(game);
    for (const char* const name : {"nothing", "lamp"}) {
      RunOneOff(name);
      game.Until("the scene's end", isOver, 1);
    }
    RunOneOff("breaking");
    game.Advance(2.5);
    EXPECT_FALSE(isOver());
    EXPECT_EQ(game.Prefs().GetInt("lampBroke"), 1);
    game.Until("the scene's end", isOver, 1.5);
  });
  Play({.data = data}, [&](Game& game) {
    build(game);
    EXPECT_TRUE(Scenes::Find("holder/shards"));
    EXPECT_EQ(ThingOf(kLamp).MyTaskParent->LocalScale().x, 0);
  });
}

TEST(MapTasks, ToolsComeOneAfterAnotherAndAnswerWhenTheLastHasGone) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    MakeOverMapObjectsToolManager& tools = *MakeOverMapObjectsToolManager::Instace;
    Story story;
    const Callback<bool> hear{&story, [&](bool finished) { story.answers.push_back(finished); }};
    std::vector<ObjectTool> all;
    for (const ObjectToolType type : EnumValues<ObjectToolType>()) {
      all.push_back({.ToolType = type, .ToolTurnOnDelay = all.empty() ? 0.f : 1.f, .PlayLoopCount = 3});
    }
    tools.PlayTools(hear, all);
    game.Advance(0.5);
    ASSERT_EQ(tools.Object().ChildCount(), 1);
    EXPECT_EQ(tools.Object().Child(0)->LocalScale().x, 1);
    game.Advance(1.5);
    EXPECT_EQ(tools.Object().ChildCount(), 7);
    EXPECT_THAT(story.answers, ElementsAre());
    game.Advance(0.4);
    EXPECT_THAT(story.answers, ElementsAre(true));

    tools.MapObjectTools.front().ToolObject = Template::Parse("bare", "{}");
    tools.PlayTools(hear, {all.front()});
    game.Step(2);
    EXPECT_THAT(story.answers, ElementsAre(true, false));
    EXPECT_EQ(tools.Object().ChildCount(), 0);
  });
}

}  // namespace
