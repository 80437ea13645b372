#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/liveops/teamevents/quest/TeamQuestPlayerPrefs.h"
#include "game/services/accounts/records/LBUserDetail.h"

class TeamQuestEvent;

// The ids of the members who have taken one quest. At most `totalQuestsNumber` of them can take it.
struct TeamQuestSinglQuestCalculationData {
  int TakenPlaces() const { return int(completedQuestByParticipants.size() + runningQuestByParticipants.size()); }
  bool CanTakeQuest() const { return TakenPlaces() < totalQuestsNumber; }

  int questIndex = 0;
  std::string questID;
  std::vector<std::string> completedQuestByParticipants{};
  std::vector<std::string> runningQuestByParticipants{};
  int totalQuestsNumber = 0;
};

// The team's standings, computed once from the members' records. Unreadable records are ignored. If a record is of
// another round or team, only the stars count that its owner had earned for this team in this round.
class TeamQuestEventCalculationData {
 public:
  TeamQuestEventCalculationData() = default;
  TeamQuestEventCalculationData(const TeamQuestEvent& event, std::vector<UserPtr> members);

  int GetTotalQuestsCompletedBy(const LBUserDetail& member) const;
  int GetTotalStarsEarnedBy(const LBUserDetail& member) const;
  bool IsQuestCompletedBy(const LBUserDetail& member, std::string_view taskId) const;
  bool IsQuestRunningBy(const LBUserDetail& member, std::string_view taskId) const;
  int GetTotalQuestsCompletedByMe() const;
  bool IsQuestCompletedByMe(std::string_view taskId) const;
  bool IsQuestRunningByMe(std::string_view taskId) const;
  UserPtr GetUserData(std::string_view id) const;
  // Returns `members` with the most stars first. Members with equal stars keep their order.
  std::vector<UserPtr> SortedByStars(std::vector<UserPtr> members) const;

  std::vector<UserPtr> eventAllParticipants;
  // The members who have earned stars or finished a quest. Only they share the chests.
  std::vector<UserPtr> eventRewardableParticipants;
  int totalStarsCollected = 0;
  // One entry for each quest, in the order of TeamQuestData.
  std::vector<TeamQuestSinglQuestCalculationData> teamQuestSinglQuestCalculationDatas;

 private:
  struct Share {
    TeamQuestPlayerPrefs record;
    int stars = 0;
  };

  void Count(const TeamQuestEvent& event, const UserPtr& member);
  const Share& ShareOf(const LBUserDetail& member) const;

  std::map<std::string, Share> shares;
};
