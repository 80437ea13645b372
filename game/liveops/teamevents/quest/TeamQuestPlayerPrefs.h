#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

template <class T>
class Description;

// What he had brought to a team when his record gave way to the next one.
struct TeamQuestShare {
  static void Describe(Description<TeamQuestShare>& type);

  int64_t LastStartDate = 0;
  std::string LastTeamID{};
  int LastStars = 0;
};

// One member's part in one period. It stands as JSON in his player document, where his team mates read it. Those who
// still have an earlier version of the game know one share: that of the period before, among its own members.
struct TeamQuestPlayerPrefs : TeamQuestShare {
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
  void Note(const TeamQuestShare& share);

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
  // With whom he shares the chests, as his devices last saw them while it ran. Only an empty list says that he has
  // parted from them: a record that an earlier version of the game has written has none.
  std::optional<Ids> mates{};
  // To those that he has left in this period, and in the one before, for mates who have yet to look at it.
  std::vector<TeamQuestShare> brought{};
};

namespace TeamQuestUtilities {

// None for a text that is empty or broken.
std::optional<TeamQuestPlayerPrefs> ConvertPrefs(std::string_view text);
// Two devices of one player have gone on from `before`, in one period. What either has done or collected stays.
TeamQuestPlayerPrefs Merge(const TeamQuestPlayerPrefs& own, const TeamQuestPlayerPrefs& theirs,
                           const std::optional<TeamQuestPlayerPrefs>& before);

}  // namespace TeamQuestUtilities
