#include "game/liveops/teamevents/quest/TeamQuestPlayerPrefs.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"

namespace {

bool HasQuestId(const TeamQuestPlayerPrefs::Ids& ids, std::string_view id) {
  return std::ranges::find(ids, id) != ids.end();
}

void AddQuestIdOnce(TeamQuestPlayerPrefs::Ids& ids, const std::string& id) {
  if (!HasQuestId(ids, id)) ids.push_back(id);
}

}  // namespace

void TeamQuestPlayerPrefs::Describe(Description<TeamQuestPlayerPrefs>& type) {
  using Self = TeamQuestPlayerPrefs;
  type.Field("EventStartDate", &Self::EventStartDate)
      .Field("currentTeamID", &Self::currentTeamID)
      .Field("EventFinishedDate", &Self::EventFinishedDate)
      .Field("myDoneTasks", &Self::myDoneTasks)
      .Field("myActiveTask", &Self::myActiveTask)
      .Field("myActiveTaskProgress", &Self::myActiveTaskProgress)
      .Field("myRewardCollectedIds", &Self::myRewardCollectedIds)
      .Field("myRewardsToCollectIds", &Self::myRewardsToCollectIds);
}

bool TeamQuestPlayerPrefs::IsDone(std::string_view questId) const { return HasQuestId(myDoneTasks, questId); }

bool TeamQuestPlayerPrefs::IsCollected(std::string_view id) const { return HasQuestId(myRewardCollectedIds, id); }

bool TeamQuestPlayerPrefs::IsPending(std::string_view id) const { return HasQuestId(myRewardsToCollectIds, id); }

void TeamQuestPlayerPrefs::AddDoneTask(const std::string& questId) { AddQuestIdOnce(myDoneTasks, questId); }

void TeamQuestPlayerPrefs::AddRewardToClaim(const std::string& rewardCollectionID) {
  AddQuestIdOnce(myRewardsToCollectIds, rewardCollectionID);
}

void TeamQuestPlayerPrefs::OnRewardCollected(const std::string& rewardCollectionID) {
  AddQuestIdOnce(myRewardCollectedIds, rewardCollectionID);
  std::erase(myRewardsToCollectIds, rewardCollectionID);
}

void TeamQuestPlayerPrefs::ClearActiveTask() {
  myActiveTask.clear();
  myActiveTaskProgress.clear();
}

std::optional<TeamQuestPlayerPrefs> TeamQuestUtilities::ConvertPrefs(std::string_view text) {
  return Json::Read<TeamQuestPlayerPrefs>(text);
}
