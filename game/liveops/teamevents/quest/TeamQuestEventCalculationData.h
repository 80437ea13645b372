#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/liveops/teamevents/quest/TeamQuestPlayerPrefs.h"
#include "game/services/accounts/records/LBUserDetail.h"

class TeamQuestEvent;

// Who holds the places of one quest, by their ids.
struct TeamQuestSinglQuestCalculationData {
  int TakenPlaces() const { return int(completedQuestByParticipants.size() + runningQuestByParticipants.size()); }
  bool CanTakeQuest() const { return TakenPlaces() < totalQuestsNumber; }

  int questIndex = 0;
  std::string questID;
  std::vector<std::string> completedQuestByParticipants{};
  std::vector<std::string> runningQuestByParticipants{};
  int totalQuestsNumber = 0;
};

// The team's standings at one moment, from its members' records. One that is broken, or of another period or team,
// counts as none.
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
  // Most first; equals keep their order.
  std::vector<UserPtr> SortedByStars(std::vector<UserPtr> members) const;

  std::vector<UserPtr> eventAllParticipants;
  // The members with a finished quest.
  std::vector<UserPtr> eventRewardableParticipants;
  int totalStarsCollected = 0;
  // In the quests' order.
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
