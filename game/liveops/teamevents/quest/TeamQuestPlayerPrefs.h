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
};

namespace TeamQuestUtilities {

// None for a text that is empty or broken.
std::optional<TeamQuestPlayerPrefs> ConvertPrefs(std::string_view text);

}  // namespace TeamQuestUtilities
