#include "game/liveops/teamevents/quest/TeamQuestPlayerPrefs.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/helpers/GameUtilities.h"

namespace {

bool HasQuestId(const TeamQuestPlayerPrefs::Ids& ids, std::string_view id) {
  return std::ranges::find(ids, id) != ids.end();
}

void AddQuestIdOnce(TeamQuestPlayerPrefs::Ids& ids, const std::string& id) {
  if (!HasQuestId(ids, id)) ids.push_back(id);
}

// Sets the current quest of `joined`, the merged record. Before, it has the other device's quest.
// If both devices have the same quest, the larger counters are kept. If they differ, this device's quest (`own`) is
// kept, with three exceptions: there is none, it is finished, or only the other device has chosen a new one since
// `before`.
void MergeActiveTask(TeamQuestPlayerPrefs& joined, const TeamQuestPlayerPrefs& own,
                     const std::optional<TeamQuestPlayerPrefs>& before) {
  const bool isChosenThere = before && before->myActiveTask == own.myActiveTask;
  const bool hasNoneThere = joined.myActiveTask.empty() || joined.IsDone(joined.myActiveTask);
  std::vector<int>& counters = joined.myActiveTaskProgress;
  if (joined.myActiveTask == own.myActiveTask) {
    counters.resize(std::max(counters.size(), own.myActiveTaskProgress.size()));
    for (size_t i = 0; i < own.myActiveTaskProgress.size(); ++i)
      counters[i] = std::max(counters[i], own.myActiveTaskProgress[i]);
  } else if (!own.myActiveTask.empty() && !joined.IsDone(own.myActiveTask) && (hasNoneThere || !isChosenThere)) {
    joined.myActiveTask = own.myActiveTask;
    counters = own.myActiveTaskProgress;
  }
  if (joined.IsDone(joined.myActiveTask)) joined.ClearActiveTask();
}

// Merges the lists of mates. If only one device has changed its list since `before`, that list is kept. If both have,
// the result has the mates of both. But if one list is empty, the player has left the team, and the result is empty
// too.
void MergeMates(std::optional<TeamQuestPlayerPrefs::Ids>& joined, const std::optional<TeamQuestPlayerPrefs::Ids>& own,
                const std::optional<TeamQuestPlayerPrefs::Ids>& before) {
  if (!own || (joined && own == before)) return;
  if (!joined || joined == before || own->empty()) {
    joined = own;
  } else if (!joined->empty()) {
    for (const std::string& id : *own) AddQuestIdOnce(*joined, id);
  }
}

}  // namespace

void TeamQuestShare::Describe(Description<TeamQuestShare>& type) {
  type.Field("LastStartDate", &TeamQuestShare::LastStartDate)
      .Field("LastTeamID", &TeamQuestShare::LastTeamID)
      .Field("LastStars", &TeamQuestShare::LastStars);
}

void TeamQuestPlayerPrefs::Describe(Description<TeamQuestPlayerPrefs>& type) {
  using Self = TeamQuestPlayerPrefs;
  type.Field("EventStartDate", &Self::EventStartDate)
      .Field("currentTeamID", &Self::currentTeamID)
      .Field("EventFinishedDate", &Self::EventFinishedDate)
      .Field("myDoneTasks", &Self::myDoneTasks)
      .Field("myActiveTask", &Self::myActiveTask)
      .Field("myActiveTaskProgress", &Self::myActiveTaskProgress)
      .Field("myRewardCollectedIds", &Self::myRewardCollectedIds)
      .Field("myRewardsToCollectIds", &Self::myRewardsToCollectIds)
      .Field("mates", &Self::mates)
      .Field("brought", &Self::brought)
      .Base<TeamQuestShare>();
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

void TeamQuestPlayerPrefs::Note(const TeamQuestShare& share) {
  constexpr size_t kMaxShares = 4;
  if (share.LastStars < 1 || share.LastTeamID.empty()) return;
  const auto known = std::ranges::find_if(brought, [&](const TeamQuestShare& one) {
    return one.LastTeamID == share.LastTeamID && GameUtilities::IsEqual(one.LastStartDate, share.LastStartDate);
  });
  if (known != brought.end()) {
    known->LastStars = std::max(known->LastStars, share.LastStars);
    return;
  }
  brought.push_back(share);
  std::ranges::stable_sort(brought, {}, &TeamQuestShare::LastStartDate);
  if (brought.size() > kMaxShares) brought.erase(brought.begin());
}

std::optional<TeamQuestPlayerPrefs> TeamQuestUtilities::ConvertPrefs(std::string_view text) {
  std::optional<TeamQuestPlayerPrefs> record = Json::Read<TeamQuestPlayerPrefs>(text);
  if (record) record->Note(*record);
  return record;
}

TeamQuestPlayerPrefs TeamQuestUtilities::Merge(const TeamQuestPlayerPrefs& own, const TeamQuestPlayerPrefs& theirs,
                                               const std::optional<TeamQuestPlayerPrefs>& before) {
  TeamQuestPlayerPrefs joined = theirs;
  for (const std::string& id : own.myDoneTasks) joined.AddDoneTask(id);
  for (const std::string& id : own.myRewardsToCollectIds) joined.AddRewardToClaim(id);
  for (const TeamQuestPlayerPrefs* const one : {&own, &theirs}) {
    for (const std::string& id : one->myRewardCollectedIds) joined.OnRewardCollected(id);
  }
  for (const TeamQuestShare& share : own.brought) joined.Note(share);
  MergeMates(joined.mates, own.mates, before ? before->mates : std::nullopt);
  MergeActiveTask(joined, own, before);
  if (!joined.myRewardsToCollectIds.empty()) joined.EventFinishedDate = 0;
  return joined;
}
