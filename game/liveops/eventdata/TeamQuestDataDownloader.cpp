/*
 * Turns the JSON text of the team quest sheets into lists in `_Data`. FetchData picks a reader by
 * the sheet's name; the reader keeps the raw rows in `_JsonModelData` and adds the converted
 * entries to `_Data`. HasEntries looks only at the converted lists.
 */
#include "game/liveops/eventdata/TeamQuestDataDownloader.h"

#include "engine/objects/Strings.h"
#include "game/liveops/eventdata/SheetReading.h"

REGISTER(TeamQuestDataDownloader);

void TaskSingleQuestGoalData::Describe(Description<TaskSingleQuestGoalData>& type) {
  type.Field("taskTarget", &TaskSingleQuestGoalData::taskTarget)
      .Field("requiredAmount", &TaskSingleQuestGoalData::requiredAmount);
}

EventGoalTarget TeamQuestDataDownloader::GetGoalTarget(std::string_view text) {
  return Sheet::Named<EventGoalTarget>(text);
}

void TeamQuestDataDownloader::OnStart() {
  // ReadGoals adds to its raw list and then converts that whole list, so rows left from an earlier
  // start would be converted again.
  _JsonModelData = {};
  DownloaderOf::OnStart();
}

void TeamQuestDataDownloader::FetchData(const std::string& fileName, const std::string& jsonData) {
  // The whole name must match. A name that fits none of the four fills no list, yet it is still
  // marked as parsed.
  const auto is = [&](std::string_view part) { return fileName == Concat(_FilePrefixName, part); };
  if (is(ChestData)) ReadChests(jsonData);
  if (is(FirstRankData)) ReadFirstRank(jsonData);
  if (is(SingleQuestData)) ReadQuests(jsonData);
  if (is(TaskTargetName)) ReadGoals(jsonData);
  MarkParsed(fileName);
}

bool TeamQuestDataDownloader::HasEntries() const {
  return !_Data.ChestDataList.empty() || !_Data.FirstRankRewardsList.empty() ||
         !_Data.TeamQuestSignleQuestDataList.empty() || !_Data.QuestGoalList.empty();
}

void TeamQuestDataDownloader::ReadChests(std::string_view text) {
  _JsonModelData.ChestDataList = Sheet::Rows<TeamQuestChestHolderJsonModel>(text);
  for (const TeamQuestChestHolderJsonModel& row : _JsonModelData.ChestDataList) {
    const ItemAmountPair reward = Sheet::Reward(row);
    // A chest with several rewards takes several rows with the same `GoalToReach`; each row adds
    // one reward to the holder that Group returns.
    Sheet::Group(_Data.ChestDataList, &TeamQuestChestHolder::GoalToReach, {.GoalToReach = row.GoalToReach})
        .RewardOfChest.push_back(reward);
  }
}

void TeamQuestDataDownloader::ReadFirstRank(std::string_view text) {
  _JsonModelData.FirstRankRewardsList = Sheet::Rows<FirstRankJsonModel>(text);
  for (const auto& row : _JsonModelData.FirstRankRewardsList) _Data.FirstRankRewardsList.push_back(Sheet::Reward(row));
}

void TeamQuestDataDownloader::ReadQuests(std::string_view text) {
  _JsonModelData.TeamQuestSignleQuestDataList = Sheet::Rows<SingleQuestJsonModel>(text);
  for (const SingleQuestJsonModel& row : _JsonModelData.TeamQuestSignleQuestDataList) {
    const ItemAmountPair reward = Sheet::Reward(row);
    const TaskSingleQuestGoalData goal{GetGoalTarget(row.TaskTarget), row.RequiredAmount};
    // The braces fill the entry by position, so the values must stay in this order.
    _Data.TeamQuestSignleQuestDataList.push_back({row.QuestInfo, row.Star, reward, goal, row.totalNumberOfTasks});
  }
}

void TeamQuestDataDownloader::ReadGoals(std::string_view text) {
  for (auto& row : Sheet::Rows<TeamQuestTargetName>(text)) _JsonModelData.QuestGoalList.push_back(std::move(row));
  for (const auto& row : _JsonModelData.QuestGoalList) _Data.QuestGoalList.push_back(GetGoalTarget(row.TaskTarget));
}
