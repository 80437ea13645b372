#include "game/liveops/teamevents/quest/TeamQuestData.h"

#include <algorithm>

#include "engine/json/Format.h"
#include "engine/objects/Description.h"
#include "engine/ui/Terms.h"
#include "game/liveops/teamevents/TeamEventShare.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/meta/quests/story/QuestTaskController.h"

namespace {

// The two goals for each value of MultipleTaskEventGoal, in the same order.
constexpr std::pair<EventGoalTarget, EventGoalTarget> kPicturedPairs[] = {
    {EventGoalTarget::Propeller, EventGoalTarget::MultiRocket},
    {EventGoalTarget::Propeller, EventGoalTarget::Mallet},
    {EventGoalTarget::BombRocket, EventGoalTarget::MultiRocket},
    {EventGoalTarget::BombRocket, EventGoalTarget::Mallet},
    {EventGoalTarget::MultiColorBooster, EventGoalTarget::MultiRocket},
};

}  // namespace

void TeamSingleQuestData::Describe(Description<TeamSingleQuestData>& type) {
  using Self = TeamSingleQuestData;
  type.Field("questInfoString", &Self::questInfoString)
      .Field("starRewardOfQuest", &Self::starRewardOfQuest)
      .Field("questReward", &Self::questReward)
      .Field("taskSingleQuestGoalDatas", &Self::taskSingleQuestGoalDatas)
      .Field("totalNumberOfTasks", &Self::totalNumberOfTasks);
}

std::string TeamSingleQuestData::InfoString() const {
  std::vector<FormatValue> amounts;
  for (const TaskSingleQuestGoalData& goal : taskSingleQuestGoalDatas) amounts.emplace_back(goal.requiredAmount);
  return Terms::Get(questInfoString, amounts);
}

int TeamSingleQuestData::TotalTarget() const {
  int total = 0;
  for (const TaskSingleQuestGoalData& goal : taskSingleQuestGoalDatas) total += goal.requiredAmount;
  return total;
}

bool TeamSingleQuestData::CanBeFinished() const {
  const bool asksForStory = std::ranges::count(taskSingleQuestGoalDatas, EventGoalTarget::TaskComplete,
                                               &TaskSingleQuestGoalData::taskTarget) > 0;
  const Ref<QuestTaskController> story = QuestTaskController::Instance;
  return !asksForStory || !story || !story->IsStoryOver();
}

void TeamQuestCheckPointRewardData::Describe(Description<TeamQuestCheckPointRewardData>& type) {
  type.Field("goalToReach", &TeamQuestCheckPointRewardData::goalToReach)
      .Field("rewardsOfChest", &TeamQuestCheckPointRewardData::rewardsOfChest);
}

const std::vector<ItemAmountPair>& TeamQuestCheckPointRewardData::RewardsOfChest() const {
  const TeamQuestGoogleSheet* const sheet = TeamQuestEvent::ABTestingData();
  if (!sheet) return rewardsOfChest;
  const auto served = std::ranges::find(sheet->ChestDataList, goalToReach, &TeamQuestChestHolder::GoalToReach);
  return served == sheet->ChestDataList.end() ? rewardsOfChest : served->RewardOfChest;
}

std::vector<ItemAmountPair> TeamQuestCheckPointRewardData::DividedRewardsOfChest() const {
  return TeamEventShare(RewardsOfChest());
}

void TeamQuestImageCollection::Describe(Description<TeamQuestImageCollection>& type) {
  type.Field("eventGoalTarget", &TeamQuestImageCollection::eventGoalTarget)
      .Field("image", &TeamQuestImageCollection::image);
}

void TeamQuestMultipleTaskImageCollection::Describe(Description<TeamQuestMultipleTaskImageCollection>& type) {
  type.Field("target", &TeamQuestMultipleTaskImageCollection::target)
      .Field("image", &TeamQuestMultipleTaskImageCollection::image);
}

void TeamQuestData::Describe(Description<TeamQuestData>& type) {
  using Self = TeamQuestData;
  type.Field("teamQuestCheckPointRewardDatas", &Self::teamQuestCheckPointRewardDatas)
      .Field("firstRankRewards", &Self::firstRankRewards)
      .Field("teamSingleQuestDatas", &Self::teamSingleQuestDatas)
      .Field("m_teamQuestImages", &Self::m_teamQuestImages)
      .Field("m_multipleTaskQuestImages", &Self::m_multipleTaskQuestImages)
      .Field("m_defaultTaskImg", &Self::m_defaultTaskImg);
}

std::string TeamQuestData::GetQuestIDOf(const TeamSingleQuestData& quest) const {
  return Format(TeamSingleQuestData::QuestIDFormat, GetQuestIndex(quest) + 1);
}

std::string TeamQuestData::GetChestRewardIDOf(const TeamQuestCheckPointRewardData& chest) const {
  const int index = int(&chest - teamQuestCheckPointRewardDatas.data());
  return Format(TeamQuestCheckPointRewardData::ChestRewardIDFormat, index + 1);
}

const TeamSingleQuestData* TeamQuestData::GetQuestOf(std::string_view id) const {
  if (id.empty()) return nullptr;
  for (const TeamSingleQuestData& quest : teamSingleQuestDatas) {
    if (GetQuestIDOf(quest) == id) return &quest;
  }
  return nullptr;
}

int TeamQuestData::StarsOf(const std::vector<std::string>& questIds) const {
  int stars = 0;
  for (const std::string& id : questIds) {
    const TeamSingleQuestData* const quest = GetQuestOf(id);
    stars += quest ? quest->starRewardOfQuest : 0;
  }
  return stars;
}

int TeamQuestData::StarsOfAll() const {
  int stars = 0;
  for (const TeamSingleQuestData& quest : teamSingleQuestDatas) stars += quest.starRewardOfQuest;
  return stars;
}

const std::vector<ItemAmountPair>& TeamQuestData::FirstRankRewards() const {
  const TeamQuestGoogleSheet* const sheet = TeamQuestEvent::ABTestingData();
  return sheet && !sheet->FirstRankRewardsList.empty() ? sheet->FirstRankRewardsList : firstRankRewards;
}

std::string TeamQuestData::GetInfoString() const {
  std::string lines;
  for (const TeamSingleQuestData& quest : teamSingleQuestDatas) lines += quest.questInfoString + "\n";
  return lines;
}

std::string_view TeamQuestData::QuestImage(EventGoalTarget target) const {
  const auto entry = std::ranges::find(m_teamQuestImages, target, &TeamQuestImageCollection::eventGoalTarget);
  return entry == m_teamQuestImages.end() ? std::string_view() : entry->image;
}

std::string_view TeamQuestData::QuestImage(EventGoalTarget t1, EventGoalTarget t2) const {
  for (const TeamQuestMultipleTaskImageCollection& entry : m_multipleTaskQuestImages) {
    const auto& pair = kPicturedPairs[int(entry.target)];
    if (pair == std::pair(t1, t2) || pair == std::pair(t2, t1)) return entry.image;
  }
  return m_defaultTaskImg;
}
