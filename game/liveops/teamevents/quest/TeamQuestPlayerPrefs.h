#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

template <class T>
class Description;

// How many stars a player has earned for one team in one round. It is noted when a new record replaces the player's
// record of that round and team.
struct TeamQuestShare {
  static void Describe(Description<TeamQuestShare>& type);

  int64_t LastStartDate = 0;
  std::string LastTeamID{};
  int LastStars = 0;
};

// One player's quest record of one round. It is stored as JSON in the player's public record, where the team mates read
// it.
// The inherited fields hold the stars of the last round. Only earlier versions of the game need them; this one reads
// `brought`.
struct TeamQuestPlayerPrefs : TeamQuestShare {
  using Ids = std::vector<std::string>;

  static void Describe(Description<TeamQuestPlayerPrefs>& type);

  bool IsDone(std::string_view questId) const;
  bool IsCollected(std::string_view id) const;
  bool IsPending(std::string_view id) const;

  void AddDoneTask(const std::string& questId);
  void AddRewardToClaim(const std::string& rewardCollectionID);
  // Marks the reward as collected. It no longer waits.
  void OnRewardCollected(const std::string& rewardCollectionID);
  void ClearActiveTask();
  void Note(const TeamQuestShare& share);

  // The start of the round, in ticks.
  int64_t EventStartDate = 0;
  std::string currentTeamID{};
  // In ticks. 0 until the player closes the board after the event's end, with nothing left to claim.
  int64_t EventFinishedDate = 0;
  Ids myDoneTasks{};
  std::string myActiveTask{};
  // One counter for each goal of `myActiveTask`.
  std::vector<int> myActiveTaskProgress{};
  // These two hold the ids of quests and chests: first those that were paid, then those that wait to be claimed.
  Ids myRewardCollectedIds{};
  Ids myRewardsToCollectIds{};
  // The ids of the team members with whom the player shares the chests, as last seen while the event ran. An empty list
  // means that the player has left the team and got its rewards. No list means that an earlier version of the game has
  // written the record.
  std::optional<Ids> mates{};
  // The stars from replaced records: for teams that the player has left in this round, and for the last round. Team
  // mates who open the event late still need them.
  std::vector<TeamQuestShare> brought{};
};

namespace TeamQuestUtilities {

// Reads a record from JSON. Returns nothing if the text is empty or unreadable.
std::optional<TeamQuestPlayerPrefs> ConvertPrefs(std::string_view text);
// Merges the records of one player's two devices, which are of the same round. `before` is the record from which both
// went on. Whatever was finished or collected on either device stays so.
TeamQuestPlayerPrefs Merge(const TeamQuestPlayerPrefs& own, const TeamQuestPlayerPrefs& theirs,
                           const std::optional<TeamQuestPlayerPrefs>& before);

}  // namespace TeamQuestUtilities
