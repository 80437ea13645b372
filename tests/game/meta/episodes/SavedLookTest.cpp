#include <gmock/gmock.h>

#include "engine/json/Json.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/episodes/DirectSpinePlayDataSave.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/makeover/episodes/MainTaskLockUnlockHandler.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/makeover/episodes/MakeoverTaskProgressMaintaner.h"
#include "game/meta/makeover/episodes/SlotCollector.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/meta/quests/story/StoryQuestCollection.h"
#include "tests/driver/GuestStage.h"
#include "tests/driver/Player.h"
#include "tools/driver/Rooms.h"

namespace {

using testing::ElementsAre;
using Choices = EpisodeSpineAllTaskDataController;

TEST(MainTasks, TaskTypeDecidesWhichZoomAndAnimationApply) {
  MainTask task;
  task.SpineTaskChoices.isStartUpZoomAvalible = task.SpineTaskChoices.isBeforeAnimationZoomAvalible = true;
  task.DirectSpinePlayData.isEndUpZoomAvalible = true;
  const auto zooms = [&] {
    return std::tuple(task.IsStartUpZoomAvalible(), task.IsBeforeAnimationZoomAvalible(), task.IsEndUpZoomAvalible());
  };
  EXPECT_EQ(zooms(), std::tuple(true, true, false));
  task.SpinePlayWithoutChoices = true;
  EXPECT_EQ(zooms(), std::tuple(false, false, true));
  EXPECT_EQ(task.GetSpinePlayerData(), &task.DirectSpinePlayData.SpinePlayData);
  EXPECT_FALSE(task.GetBeforeSpinePlayerData());
  task.IsMapObjectTask = true;
  EXPECT_EQ(zooms(), std::tuple(false, false, false));
  EXPECT_FALSE(task.GetSpinePlayerData());
}

TEST(SavedChoices, ReturnSlotsUpToTheFirstLockedOrMissingColumn) {
  const auto option = [](const char* slot, std::vector<CharacterChoices> next = {}) {
    return CharacterChoices{.SpineSlotDetails = {{.SlotName = slot}}, .MyTaskChoices = std::move(next)};
  };
  const ChoicesOfTask task{.SpineChoicesData = {option("a"), option("b", {option("c", {option("d"), option("e")})})}};
  const std::pair<CharacterSelectedSkinDataModel, std::string> cases[] = {{{1, 1, 1, {0, true}, {1, true}}, "bce"},
                                                                          {{1, 1, 1, {0, false}, {1, true}}, "b"},
                                                                          {{1, 1, 0, {0, true}, {0, true}}, "a"},
                                                                          {{1, 1, 2, {0, true}, {}}, ""},
                                                                          {{1, 1, -1, {}, {}}, ""}};
  for (const auto& [choice, expected] : cases) {
    std::string slots;
    for (const SpineSlotDetails& slot : DataGetterFromSaveModel::GetStateDataOfGivenModel(choice, task))
      slots += slot.SlotName;
    EXPECT_EQ(slots, expected);
  }
}

TEST(SavedChoices, StayInMemoryUntilSavedAndYieldToARestore) {
  Play({.data = Player()}, [](Game& game) {
    GuestStage stage(game);
    const int hair = stage.IdOf("hair");
    const std::string key = Choices::GetSaveKey(1, hair);
    Choices& choices = *Choices::Instance;
    EXPECT_NE(choices.GetDataModelFor(1, -1), choices.GetDataModelFor(1, -1));
    choices.GetDataModelFor(1, hair)->C1 = 1;
    choices.GetDataModelFor(1, hair)->C2.Item2 = true;
    EXPECT_FALSE(game.Prefs().Has(key));
    choices.SaveModelToDatabase(hair, 1);
    EXPECT_EQ(game.Prefs().GetText("E_1_T_6"),
              R"({"E_ID":1,"T_ID":6,"C1":1,"C2":{"Item1":0,"Item2":true},"C3":{"Item1":0,"Item2":false}})");

    game.Prefs().Set(key, R"({"C1":2,"T_ID":6,"E_ID":1})");
    game.Prefs().Set("E_1_MainTaskUnlocks", R"([{"MainTaskID":6,"MaxColumnUnlocked":2}])");
    GameDelegates::RaiseOnDataChangeOfLockUnlock();
    choices.SaveAllModelToDatabase();
    EXPECT_EQ(Choices::LoadModelFromDatabase(1, hair)->C1, 2);
    EXPECT_TRUE(stage.Wears("hair-c"));
    EXPECT_EQ(stage.Episode().mainTaskLockUnlockHandler->GetMainTaskChoiceColumnID(hair), 2);

    game.Prefs().Set(key, "[broken");
    EXPECT_FALSE(Choices::LoadModelFromDatabase(1, hair));
  });
}

TEST(TaskUnlocks, CountUpToFiveAndAnEarlierEpisodeHasAllItsChoicesOpen) {
  Play({.data = Player().With("E_1_MainTaskUnlocks", "{not a list")}, [](Game& game) {
    GuestStage stage(game);
    MainTaskLockUnlockHandler& unlocks = *stage.Episode().mainTaskLockUnlockHandler;
    std::vector<int> counts;
    for (int i = 0; i < 6; ++i) counts.push_back(unlocks.UnlockMainTaskAndAddColumnID(70, false));
    EXPECT_THAT(counts, ElementsAre(1, 2, 3, 4, 5, 5));
    EXPECT_EQ(unlocks.UnlockMainTaskAndAddColumnIDForMaintainer(70, 2, false), 2);
    EXPECT_EQ(unlocks.UnlockMainTaskAndAddColumnIDForMaintainer(71, 7, true), 1);
    EXPECT_EQ(game.Prefs().GetText("E_1_MainTaskUnlocks"),
              R"([{"MainTaskID":70,"MaxColumnUnlocked":2},{"MainTaskID":71,"MaxColumnUnlocked":7}])");

    const auto open = [&] {
      std::string things;
      for (const std::string thing : {"hair", "outfit", "walls", "comfort", "clutter"}) {
        if (unlocks.IsMainTaskUnlocked(stage.IdOf(thing))) things += thing + " ";
      }
      return things;
    };
    EXPECT_EQ(open(), "");
    game.Prefs().Set("ActiveEpisodeNo", 2);
    EXPECT_EQ(open(), "hair outfit walls ");
  });
}

TEST(TaskProgress, WritesWhatIsMissingAndKeepsWhatThePlayerPicked) {
  const DataFolder data =
      Player().With("E_1_T_6", R"({"E_ID":1,"T_ID":6,"C1":2})").With("Map1_Area_1", R"([{"Key":"walls","Value":3}])");
  Play({.data = data}, [](Game& game) {
    GuestStage stage(game);
    const int floor = stage.IdOf("floor");
    stage.Episode().makeoverTaskProgressMaintaner->GenerateData(1, stage.IdOf("main"), 1,
                                                                [&](int quest) { return quest != floor; });

    EXPECT_EQ(*Choices::LoadModelFromDatabase(1, 6), (CharacterSelectedSkinDataModel{1, 6, 2, {0, true}, {}}));
    EXPECT_EQ(stage.Episode().mainTaskLockUnlockHandler->GetMainTaskChoiceColumnID(6), 2);
    EXPECT_FALSE(Choices::LoadModelFromDatabase(1, floor));
    std::string shown;
    for (const MyMapTask* const thing : MyMapTaskController::instance->GetTaskOfCurrentArea())
      shown += Concat(thing->GeneratedIndex);
    EXPECT_EQ(shown, "1130100");
    EXPECT_THAT(MyTaskDataSaveForArea::GetValue("Map1_Area_1"),
                testing::IsSupersetOf({KeyValueData{"walls", 3}, {"main", 1}}));
    EXPECT_THAT(game.Prefs().GetText("Episode_1_Spine_1"), testing::HasSubstr(R"({"Key":"dirt-1","Value":0})"));
  });
}

TEST(DirectPlaySave, StoresEachSlotOnceAndIgnoresABrokenText) {
  Play({.data = Player()}, [](Game& game) {
    DirectSpinePlayDataSave& save = *GuestStage(game).Episode().directSpinePlayDataController;
    save.AddSlotOperationOfSpine("hat", 1, true);
    save.AddSlotOperationOfSpine("hat", 2, true);
    save.AddSlotOperationOfSpine("hat", 2, false);
    save.SaveDataToDatabase();
    EXPECT_EQ(game.Prefs().GetText("Episode_1_SlotsToTurnOn"), R"([{"SlotName":"hat","SpineID":1}])");

    game.Prefs().Set("Episode_1_SlotsToTurnOff", "");
    game.Prefs().Set("Episode_1_SlotsToTurnOn", "[{");
    save.LoadDataFromDatabase();
    EXPECT_EQ(std::pair(save.SlotsToTurnOffInSpine.size(), save.SlotsToTurnOnInSpine.size()),
              std::pair(size_t(0), size_t(1)));
  });
}

TEST(SlotCollector, MakesAnEntryForEachTaskThatLeavesSlotsChanged) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    SlotCollector collector;
    collector.Quests = std::make_shared<StoryQuestCollection>();
    collector.Quests->StoryQuests = {{1, 1, 1}, {2, 1, 1}, {3, 1, 1}, {4, 2, 2}};
    collector.TargetEpisodesForOperation = {1};
    collector.EpisodeData = {
        {1, Template::Parse("hands", R"({ "components": { "CharacterSpinePlayableController": { "playableSpines": [
        { "PlayableSpineId": 1, "PlayableSpineObjects": ["#mud"], "FinishObjects": ["#foam", "#rouge"] },
        { "PlayableSpineId": 2, "PlayableSpineObjects": ["#foam"] }, { "PlayableSpineId": 4, "PlayableSpineObjects": ["#mud"] } ] } },
      "children": [
        { "name": "mud", "components": { "SlotFadeOnTriggerInteractableTaskController": { "SlotId": "mud", "operationType": "Decrease" } } },
        { "name": "foam", "components": { "SlotFadeOnTriggerInteractableTaskController": { "SlotId": "foam", "canNotSave": true } } },
        { "name": "rouge", "components": { "SlotCustomFadeOnTriggerITC": { "SlotId": "rouge", "operationType": "Increase" } } } ] })")}};
    collector.IsClearPreviousRecordIfExist = true;
    for (int round = 0; round < 2; ++round) {
      EXPECT_TRUE(collector.CollectData());
      collector.AddToMakeoverTaskProgressSO();
    }
    ASSERT_EQ(collector.MainDataSO.makeoverTaskProgressDatas.size(), 1u);
    EXPECT_THAT(collector.MainDataSO.makeoverTaskProgressDatas[0].slotStateData,
                ElementsAre(SlotStateData{"rouge", true}, SlotStateData{"mud", false}));
    EXPECT_THAT(collector.SOToPutDataAfterCollect.SlotProgressData[0].SlotToDecrease, ElementsAre("mud"));

    collector.TargetEpisodesForOperation = {2};
    EXPECT_FALSE(collector.CollectData());
  });
}

// The slots of a guest's choice follow from the saved choice, so they are skipped. All other slots must be in the
// episode's table.
TEST(SlotCollector, FindsNothingThatTheEpisodesTablesLack) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::GoHome(game);
    for (int number = 1; number <= 5; ++number) {
      const MakeoverEpisodeController& episode = Rooms::Open(game, number);
      const auto& table = episode.makeoverTaskProgressMaintaner->makeoverTaskProgressDataSO.makeoverTaskProgressDatas;
      for (const MakeoverTaskProgressData& found : Rooms::CollectSlots(number)) {
        if (episode.AllMainTasksHolder->GetMainTaskByID(found.MainTaskId)->IsGuestChoice()) continue;
        const auto entry = std::ranges::find(table, found.MainTaskId, &MakeoverTaskProgressData::MainTaskId);
        ASSERT_NE(entry, table.end());
        EXPECT_THAT(entry->slotStateData, testing::IsSupersetOf(found.slotStateData)) << Json::Write(found);
      }
    }
  });
}

}  // namespace
