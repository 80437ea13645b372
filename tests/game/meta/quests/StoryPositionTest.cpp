#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/hud/unlocks/TutorialManager.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/MansionGraph.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/StoryQuestCollection.h"
#include "game/meta/shelf/TaskUtils.h"
#include "game/startup/delivery/bundles/ResetQuestAfterDataReload.h"
#include "tests/driver/ShortStory.h"

namespace {

using testing::ElementsAre;

std::vector<int> IdsOf(const std::vector<StoryQuest>& quests) {
  std::vector<int> ids;
  for (const StoryQuest& quest : quests) ids.push_back(quest.QuestId);
  return ids;
}

TEST(QuestGraph, ListsEveryAncestorOnceAfterItsOwn) {
  MansionGraph<StoryQuest> graph(5);
  for (const int id : {1, 2, 3, 4, 5}) graph.Add({id});
  for (const auto& [parent, child] : {std::pair(1, 2), {1, 3}, {2, 4}, {3, 4}, {4, 4}, {4, 6}}) {
    graph.Add({parent}, {child});
  }
  EXPECT_EQ(graph.Count(), 5);
  EXPECT_THAT(IdsOf(graph.GetStartNodes()), ElementsAre(1, 5));
  EXPECT_THAT(IdsOf(graph.ListToRoot({4})), ElementsAre(1, 3, 2));
  EXPECT_THAT(IdsOf(graph.ListToRootRecursive({4})), ElementsAre(1, 2, 3));
  EXPECT_THAT(graph.ListToRoot({6}), testing::IsEmpty());
}

TEST(StoryPosition, WhatMustHaveComeBeforeARunningQuestCountsAsDoneAndTheStoredNumbersAreRepaired) {
  const DataFolder data = Player().Level(8).Area(3).Records([](MySaveSystemDataModel& save) {
    save.Quests->Quests["8"] = {8, 0, 1, 2, {}, {{8, 1, 0, {{"Target", "0"}}}}};
    save.Quests->Quests["2"] = {2, 0, 1, 5, {}, {{2, 2, 0, {{"Target", "1"}}}}};
  });
  ShortStory::Play({.data = data}, [](Game& game) {
    for (const int quest : {1, 3, 5, 6, 7}) EXPECT_EQ(ShortStory::SavedState(quest), 10) << quest;
    EXPECT_EQ(ShortStory::SavedState(2), 5);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::ActiveAreaNo), 2);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::ActiveEpisodeNo), 2);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::IsDataSafe), 1);

    QuestTaskController& story = *QuestTaskController::Instance;
    EXPECT_THAT(story.GetBackTraceQuests(8, true), ElementsAre(1, 6, 5, 3, 2, 7, 8));
    Story::OpenList(game);
    EXPECT_EQ(story.EpisodeCompletePercentage, 0) << "quest 2 belongs to the episode before";
  });
}

// A newer version of the short story, in which authors have changed something in the middle of an episode.
class LaterStory {
 public:
  void Change(const std::string& collection, std::string_view old, std::string_view now) const {
    const std::string file = Concat("collections/", collection, ".json");
    const std::string changed = folder.Read(file);
    const std::string text =
        changed.empty() ? *ReadWholeFile(Setup::ProjectFolder() / "tests/data/story" / file) : changed;
    ASSERT_NE(text.find(old), std::string::npos) << old;
    folder.Write(file, Strings::Replace(text, old, now));
  }
  void Play(const DataFolder& data, const std::function<void(Game&)>& body) const {
    const auto use = [this](Setup& setup) { setup.content.insert(setup.content.begin(), folder.Path()); };
    ShortStory::Play({.data = data, .adjust = use}, body);
  }

 private:
  TempFolder folder;
};

TEST(StoryPosition, ANewQuestInTheMidstOfAnEpisodeIsDoneForWhoeverHasPassedIt) {
  const LaterStory later;
  later.Change("StoryTasks", "[1, 40,", R"([9, 30, "", "", "", ""], [1, 10,)");
  later.Change("StoryQuests", "[3,", "[9, 1, 1, false], [3,");
  later.Change("Quests", R"({ "Id": 3, "TypeId")", R"({ "Id": 9, "TypeId": 1, "Name": "parlour-main", "Thumbnail": {},
    "Requirements": [ { "Type": "Quest", "Value": 1 } ],
    "Tasks": [ { "Id": 9, "Type": 1, "Order": 1, "Price": { "v": 1 }, "Description": "hud.tasks" } ] },
    { "Id": 3, "TypeId")");
  later.Change("Quests", R"("Requirements": [ { "Type": "Quest", "Value": 2 })",
               R"("Requirements": [ { "Type": "Quest", "Value": 9 }, { "Type": "Quest", "Value": 2 })");

  const DataFolder early = ShortStory::At(2, 5);
  const DataFolder late = ShortStory::At(7, 5);
  const auto percentage = [] { return QuestTaskController::Instance->EpisodeCompletePercentage; };
  ShortStory::Play({.data = early}, [&](Game&) { EXPECT_EQ(percentage(), 40); });
  ShortStory::Play({.data = late}, [&](Game&) { EXPECT_EQ(percentage(), 80); });
  later.Play(early, [&](Game& game) {
    EXPECT_EQ(percentage(), 10) << "what its tasks are worth now";
    Story::Pay(game, 2);
    ShortStory::SitThrough(game, "after-2");
    Story::OpenList(game);
    EXPECT_THAT(Story::OpenTasks(), testing::Contains(9));
    EXPECT_EQ(percentage(), 25);
  });
  later.Play(late, [&](Game&) {
    EXPECT_EQ(percentage(), 80);
    EXPECT_EQ(ShortStory::SavedState(9), 10);
  });
  // The player goes back to the older version.
  ShortStory::Play({.data = early}, [&](Game& game) {
    EXPECT_EQ(percentage(), 55);
    Story::OpenList(game);
    EXPECT_THAT(Story::OpenTasks(), ElementsAre(3, 5, 6));
  });
  ShortStory::Play({.data = late}, [&](Game& game) {
    Story::Pay(game, 7);
    ShortStory::SitThrough(game, "after-7");
  });
}

TEST(StoryPosition, ANewTaskOfARunningQuestIsStillToBeDoneUnlessALaterOneIs) {
  constexpr char kTaskThree[] = R"({ "Id": 3, "Type": 1, "Order": 1)";
  constexpr char kNewTask[] =
      R"({ "Id": 9, "Type": 1, "Order": {0}, "Price": { "v": 1 }, "Description": "hud.tasks" }, )";
  for (const auto& [order, next] : {std::pair("0", 4), {"2", 9}}) {
    const LaterStory later;
    later.Change("Quests", R"({ "Id": 4, "Type": 1, "Order": 2)", R"({ "Id": 4, "Type": 1, "Order": 3)");
    later.Change("Quests", kTaskThree, Strings::Replace(kNewTask, "{0}", order) + kTaskThree);
    const DataFolder data = ShortStory::At(4, 5);
    ShortStory::Play({.data = data}, [](Game&) { EXPECT_THAT(Story::OpenTasks(), testing::Contains(4)); });
    later.Play(data, [next](Game& game) {
      EXPECT_THAT(Story::OpenTasks(), testing::Contains(next));
      EXPECT_EQ(game.Get<MyQuestManager>()->IsTaskDone(9), next != 9) << "the room shows it as done";
    });
    ShortStory::Play({.data = data}, [](Game&) { EXPECT_THAT(Story::OpenTasks(), testing::Contains(4)); });
  }
}

TEST(StoryPosition, TheShownEpisodeCatchesUpOnlyWhenItIsTwoBehind) {
  ShortStory::Play({.data = ShortStory::At(1, 0)}, [](Game& game) {
    QuestTaskController& story = *QuestTaskController::Instance;
    const auto stored = [&](int episode, bool forced) {
      story.SetActiveEpisodeNo(episode);
      forced ? story.ForceSaveData() : story.SaveData(false);
      return std::pair(game.Prefs().GetInt(DBKeys::ActiveEpisodeNo), game.Prefs().GetInt(DBKeys::StoryEpisodeNo));
    };
    EXPECT_EQ(stored(2, false), std::pair(2, 1));
    EXPECT_EQ(stored(3, false), std::pair(3, 3));
    EXPECT_EQ(stored(2, false), std::pair(3, 3));
    EXPECT_EQ(stored(2, true), std::pair(2, 3));
  });
}

TEST(StoryPosition, ACloudCopyOutlastsTheSavesBeforeTheReloadAlsoInALevel) {
  for (const bool isInLevel : {false, true}) {
    ShortStory::Play({.data = ShortStory::At(1, 0)}, [isInLevel](Game& game) {
      if (isInLevel) GameSteps::EnterLevel(game, 8);
      MySaveSystemDataModel copy = ShortStory::Saved();
      copy.Quests->Quests.clear();
      copy.Quests->CompletedQuests = {{"1", 6}, {"2", 6}};
      copy.Quests->serialize();
      copy.Tutorial->tutorialInfo["HammerTutorial"] = 1;
      copy.Tutorial->serialize();
      ASSERT_TRUE(KovrinLocalDataStorage::Instance->SetEncryptedSavedModelString(Json::Write(copy)));
      ResetQuestAfterDataReload::Instance->ResetDataRelatedToTask();

      game.Get<MyQuestManager>()->SaveDataImmidiate();
      game.Get<TutorialManager>()->CompleteTutorial("MagicWandTutorial");
      game.Background(0.1);
      game.Advance(1);
      EXPECT_EQ(ShortStory::SavedState(1), 6);
      EXPECT_THAT(Story::OpenTasks(), ElementsAre(3, 5, 6));
      EXPECT_EQ(ShortStory::SavedState(3), 1);
      EXPECT_TRUE(ShortStory::Saved().Tutorial->tutorialInfo.contains("HammerTutorial"));
      EXPECT_TRUE(game.Get<TutorialManager>()->IsTutorialComplete("HammerTutorial"));
      if (!isInLevel) EXPECT_EQ(QuestTaskController::Instance->EpisodeCompletePercentage, 55);
    });
  }
}

TEST(TaskUtils, WaitsUntilThePredicateHoldsOrThrows) {
  Play({.data = Player()}, [](Game& game) {
    game.Begin();
    EXPECT_TRUE(TaskUtils::WaitUntil([] { return true; }, 50).IsResolved());
    int asked = 0;
    const Promise<> third = TaskUtils::WaitUntil([&] { return ++asked == 3; }, 50);
    const Promise<> broken = TaskUtils::WaitUntil([]() -> bool { throw std::runtime_error("no"); }, 50);
    EXPECT_TRUE(third.IsPending());
    game.Advance(0.15);
    EXPECT_TRUE(third.IsResolved());
    EXPECT_EQ(broken.Reason(), "no");
  });
}

}  // namespace
