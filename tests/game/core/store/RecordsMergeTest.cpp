#include <gmock/gmock.h>

#include "engine/objects/Strings.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/records/KovrinTimeEntryData.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/store/MySaveSystemDataModel.h"
#include "game/core/store/RecordsMerge.h"
#include "game/core/time/SavedDate.h"
#include "game/core/time/Timestamp.h"
#include "tests/support/EngineTest.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Key;
using testing::UnorderedElementsAre;

namespace {

using RecordsMergeTest = EngineTest;

constexpr int kNone = 0;

// Returns a countdown that began an hour ago and ends in `minutes` minutes.
KovrinTimeEntryInfoData TimerWithMinutes(const std::string& key, int minutes) {
  const DateTime begin = Timestamp::GetServerDateTime().AddMinutes(-60);
  return {"Client", key, float((60 + minutes) * 60), 0, SavedDate::Write(begin)};
}

MySaveSystemDataModel WithTimer(const std::string& key, int minutes) {
  MySaveSystemDataModel save;
  if (minutes != kNone) save.TimeEntry->TimeEntryList["id"] = TimerWithMinutes(key, minutes);
  return save;
}

TEST_F(RecordsMergeTest, TimersKeepTheLaterEndAndAddUpBoughtTime) {
  const struct {
    const char* what;
    const char* key;
    int own, theirs, common, joined;
  } cases[] = {
      {"bought here", "Unlimited-Life", 720, kNone, kNone, 720},
      {"bought there", "Unlimited-Life", kNone, 720, kNone, 720},
      {"both have it from before", "Unlimited-Life", 90, 90, 90, 90},
      {"prolonged here", "Unlimited-Life", 150, 90, 90, 150},
      {"prolonged on both", "Unlimited-Life", 150, 120, 90, 180},
      {"bought on both", "Unlimited-Life", 60, 30, kNone, 90},
      {"ended here by a wrong clock", "Unlimited-Life", kNone, 46, 46, 46},
      {"over", "Unlimited-Life", kNone, -5, kNone, kNone},
      {"a countdown that was paid off here", "TimedTasks_7", kNone, 46, 46, kNone},
      {"a countdown that was paid off there", "TimedTasks_7", 46, kNone, 46, kNone},
      {"a countdown that was begun here", "TimedTasks_7", 46, kNone, kNone, 46},
      {"a countdown of both", "TimedTasks_7", 20, 30, kNone, 30},
      {"the wait for a life is the device's own", "LifeUpdateTime", 5, 29, kNone, 5},
  };
  for (const auto& each : cases) {
    MySaveSystemDataModel own = WithTimer(each.key, each.own);
    const MySaveSystemDataModel common = WithTimer(each.key, each.common);
    RecordsMerge::Merge(own, WithTimer(each.key, each.theirs), &common);
    const auto& timers = own.TimeEntry->TimeEntryList;
    ASSERT_EQ(timers.size(), each.joined == kNone ? 0u : 1u) << each.what;
    if (timers.empty()) continue;
    EXPECT_NEAR(timers.begin()->second.DurationSeconds / 60 - 60, each.joined, 0.1) << each.what;
  }
}

TEST_F(RecordsMergeTest, TheDaysExtraLevelIsPlayedOnceThoughBothHaveBegunToOfferIt) {
  MySaveSystemDataModel offered = WithTimer("TipLevelActive", 700);
  offered.TimeEntry->TimeEntryList["wait"] = TimerWithMinutes("TipLevelCooldown", 700);
  const MySaveSystemDataModel played = WithTimer("TipLevelCooldown", 690);
  const MySaveSystemDataModel common;
  for (const bool isPlayedHere : {true, false}) {
    MySaveSystemDataModel own = isPlayedHere ? played : offered;
    own.TimeEntry = std::make_shared<KovrinTimeEntryData>(*own.TimeEntry);
    RecordsMerge::Merge(own, isPlayedHere ? offered : played, &common);
    ASSERT_EQ(own.TimeEntry->TimeEntryList.size(), 1u) << isPlayedHere;
    EXPECT_EQ(own.TimeEntry->TimeEntryList.begin()->second.ClientObjectKey, "TipLevelCooldown");
  }
}

TEST_F(RecordsMergeTest, WhatEitherHasDoneInTheStoryIsDone) {
  const auto quest = [](int id, int state, std::vector<KovrinTaskItemData> tasks) {
    return KovrinQuestItemData(id, 0, 1, state, {}, std::move(tasks));
  };
  MySaveSystemDataModel own;
  own.Quests->CompletedQuests = {{"1", 6}};
  own.Quests->Quests = {{"2", quest(2, 2, {{21, 2, 0, {}}, {22, 1, 0, {}}})}, {"3", quest(3, 1, {{31, 1, 0, {}}})}};
  own.Tutorial->tutorialInfo = {{"HammerTutorial", 1}};
  MySaveSystemDataModel theirs;
  theirs.Quests->CompletedQuests = {{"3", 6}};
  theirs.Quests->Quests = {{"1", quest(1, 2, {{11, 1, 0, {}}})}, {"2", quest(2, 2, {{21, 1, 0, {}}, {22, 4, 0, {}}})}};
  theirs.Tutorial->tutorialInfo = {{"BoosterHammerClaim", 1}};

  const auto before = own.Quests;
  EXPECT_TRUE(RecordsMerge::Merge(own, theirs, nullptr).hasNewTasks);
  EXPECT_NE(own.Quests, before);
  EXPECT_THAT(own.Quests->CompletedQuests, UnorderedElementsAre(Key("1"), Key("3")));
  EXPECT_THAT(own.Quests->Quests, ElementsAre(Key("2")));
  const auto& tasks = own.Quests->Quests["2"].Tasks;
  EXPECT_EQ(std::pair(tasks[0].TaskState, tasks[1].TaskState), std::pair(2, 4));
  EXPECT_THAT(own.Tutorial->tutorialInfo, UnorderedElementsAre(Key("HammerTutorial"), Key("BoosterHammerClaim")));
  EXPECT_THAT(RecordsMerge::Merge(own, theirs, nullptr).changed, IsEmpty());

  // The other device has finished the player's very first task. Its task list hasn't accepted the quest yet.
  MySaveSystemDataModel emptied, first;
  first.Quests->Quests = {{"1", quest(1, 5, {{11, 2, 0, {}}})}};
  EXPECT_TRUE(RecordsMerge::Merge(emptied, first, nullptr).hasNewTasks);
  EXPECT_THAT(emptied.Quests->Quests, ElementsAre(Key("1")));
}

}  // namespace
