#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

template <class T>
class Description;

// One member's part in one period. It stands as JSON in his player document, where his team mates read it.
struct TeamQuestPlayerPrefs {
  using Ids = std::vector<std::string>;

  static void Describe(Description<TeamQuestPlayerPrefs>& type);

  bool IsDone(std::string_view questId) const;
  bool IsCollected(std::string_view id) const;
  bool IsPending(std::string_view id) const;

  void AddDoneTask(const std::string& questId);
  void AddRewardToClaim(const std::string& rewardCollectionID);
  // The reward no longer waits.
  void OnRewardCollected(const std::string& rewardCollectionID);
  void ClearActiveTask();
  // The record of an earlier period, with which he had brought so many stars.
  void NoteLast(const TeamQuestPlayerPrefs& earlier, int stars);

  // The dates are in ticks; EventFinishedDate is 0 while his event is open.
  int64_t EventStartDate = 0;
  std::string currentTeamID{};
  int64_t EventFinishedDate = 0;
  Ids myDoneTasks{};
  std::string myActiveTask{};
  // One counter for each goal of that quest.
  std::vector<int> myActiveTaskProgress{};
  // Of quests and chests.
  Ids myRewardCollectedIds{};
  Ids myRewardsToCollectIds{};
  // With whom he shares the chests, as his devices last saw them while it ran. None once he has parted from them.
  Ids mates{};
  // What he had brought to his team in the period before, for mates who have yet to look at it.
  int64_t LastStartDate = 0;
  std::string LastTeamID{};
  int LastStars = 0;
};

namespace TeamQuestUtilities {

// None for a text that is empty or broken.
std::optional<TeamQuestPlayerPrefs> ConvertPrefs(std::string_view text);
// Two devices of one player have gone on from `before`, in one period. What either has done or collected stays.
TeamQuestPlayerPrefs Join(const TeamQuestPlayerPrefs& own, const TeamQuestPlayerPrefs& theirs,
                          const std::optional<TeamQuestPlayerPrefs>& before);

}  // namespace TeamQuestUtilities
