#include "game/liveops/teamevents/quest/TeamQuestEventCalculationData.h"

#include <algorithm>

#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/services/accounts/players/CurrentUser.h"

TeamQuestEventCalculationData::TeamQuestEventCalculationData(const TeamQuestEvent& event, std::vector<UserPtr> members)
    : eventAllParticipants(std::move(members)) {
  const TeamQuestData& data = *event.teamQuestData;
  for (const TeamSingleQuestData& quest : data.teamSingleQuestDatas) {
    teamQuestSinglQuestCalculationDatas.push_back({.questIndex = data.GetQuestIndex(quest),
                                                   .questID = data.GetQuestIDOf(quest),
                                                   .totalQuestsNumber = quest.totalNumberOfTasks});
  }
  for (const UserPtr& member : eventAllParticipants) Count(event, member);
}

void TeamQuestEventCalculationData::Count(const TeamQuestEvent& event, const UserPtr& member) {
  const bool isPlayer = member->ID == CurrentUser::User()->ID;
  std::optional<TeamQuestPlayerPrefs> record =
      isPlayer ? event.teamQuestPlayerPrefs : TeamQuestUtilities::ConvertPrefs(member->TeamQuestPrefsDatastring);
  if (!record) return;
  Share& share = shares[member->ID];
  if (event.IsOfOwnTeam(*record)) {
    // After the event's end, quests that a mate has finished but not claimed count too. Otherwise the team would have
    // to wait until the mate opens the board.
    if (!isPlayer && !event.IsActiveAndRunning()) {
      for (const std::string& id : record->myRewardsToCollectIds) {
        if (event.teamQuestData->GetQuestOf(id)) record->AddDoneTask(id);
      }
    }
    share.record = *record;
  }
  share.stars = event.StarsOf(*record);
  for (TeamQuestSinglQuestCalculationData& places : teamQuestSinglQuestCalculationDatas) {
    if (share.record.IsDone(places.questID)) {
      places.completedQuestByParticipants.push_back(member->ID);
    } else if (share.record.myActiveTask == places.questID) {
      places.runningQuestByParticipants.push_back(member->ID);
    }
  }
  if (share.stars > 0 || !share.record.myDoneTasks.empty()) eventRewardableParticipants.push_back(member);
  totalStarsCollected += share.stars;
}

const TeamQuestEventCalculationData::Share& TeamQuestEventCalculationData::ShareOf(const LBUserDetail& member) const {
  static const Share kNone;
  const auto found = shares.find(member.ID);
  return found == shares.end() ? kNone : found->second;
}

int TeamQuestEventCalculationData::GetTotalQuestsCompletedBy(const LBUserDetail& member) const {
  return int(ShareOf(member).record.myDoneTasks.size());
}

int TeamQuestEventCalculationData::GetTotalStarsEarnedBy(const LBUserDetail& member) const {
  return ShareOf(member).stars;
}

bool TeamQuestEventCalculationData::IsQuestCompletedBy(const LBUserDetail& member, std::string_view taskId) const {
  return ShareOf(member).record.IsDone(taskId);
}

bool TeamQuestEventCalculationData::IsQuestRunningBy(const LBUserDetail& member, std::string_view taskId) const {
  return ShareOf(member).record.myActiveTask == taskId;
}

int TeamQuestEventCalculationData::GetTotalQuestsCompletedByMe() const {
  return GetTotalQuestsCompletedBy(*CurrentUser::User());
}

bool TeamQuestEventCalculationData::IsQuestCompletedByMe(std::string_view taskId) const {
  return IsQuestCompletedBy(*CurrentUser::User(), taskId);
}

bool TeamQuestEventCalculationData::IsQuestRunningByMe(std::string_view taskId) const {
  return IsQuestRunningBy(*CurrentUser::User(), taskId);
}

UserPtr TeamQuestEventCalculationData::GetUserData(std::string_view id) const {
  const auto found = std::ranges::find(eventAllParticipants, id, &LBUserDetail::ID);
  return found == eventAllParticipants.end() ? nullptr : *found;
}

std::vector<UserPtr> TeamQuestEventCalculationData::SortedByStars(std::vector<UserPtr> members) const {
  std::ranges::stable_sort(members, std::greater(), [this](const UserPtr& member) { return ShareOf(*member).stars; });
  return members;
}
