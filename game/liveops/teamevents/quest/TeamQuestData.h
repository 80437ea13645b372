#pragma once

#include <string>
#include <vector>

#include "game/liveops/eventdata/EventTables.h"

NAMED_ENUM(MultipleTaskEventGoal, Propeller_MultiRocket, Propeller_Mallet, BombRocket_MultiRocket, BombRocket_Mallet,
           MultiColorBooster_MultiRocket);

using QuestTaskGoal = TaskSingleQuestGoalData;

// The goals of a quest, as EventTargetView takes them.
struct EventTargetData {
  std::vector<QuestTaskGoal> taskGoals;
};

struct TeamSingleQuestData {
  static constexpr char QuestIDFormat[] = "TeamQuest_{0}";
  static void Describe(Description<TeamSingleQuestData>& type);

  std::string InfoString() const;
  int TotalTarget() const;
  // False if the quest asks for steps in the story, and the player has finished the whole story.
  bool CanBeFinished() const;

  // A text key. The amounts of the quest's goals replace {0} and {1} in the text.
  std::string questInfoString;
  int starRewardOfQuest = 1;
  // Always paid in coins. Only the amount counts.
  ItemAmountPair questReward;
  std::vector<TaskSingleQuestGoalData> taskSingleQuestGoalDatas;
  // How many members of a team can take this quest. Those who have finished it count too.
  int totalNumberOfTasks = 5;
};

struct TeamQuestCheckPointRewardData {
  static constexpr char ChestRewardIDFormat[] = "TeamQuest_Chest_{0}";
  static void Describe(Description<TeamQuestCheckPointRewardData>& type);

  // Returns the reward for the whole team. If the content server has one for `goalToReach`, that one replaces
  // `rewardsOfChest`.
  const std::vector<ItemAmountPair>& RewardsOfChest() const;
  // Returns one member's share of RewardsOfChest().
  std::vector<ItemAmountPair> DividedRewardsOfChest() const;

  int goalToReach = 0;
  std::vector<ItemAmountPair> rewardsOfChest;
};

// The picture of a goal, as a path. This data lives as long as the process, and a sprite would keep a whole atlas in
// memory.
struct TeamQuestImageCollection {
  static void Describe(Description<TeamQuestImageCollection>& type);

  EventGoalTarget eventGoalTarget{};
  std::string image;
};

struct TeamQuestMultipleTaskImageCollection {
  static void Describe(Description<TeamQuestMultipleTaskImageCollection>& type);

  MultipleTaskEventGoal target{};
  std::string image;
};

namespace TeamQuestUtilities {

inline EventTargetData GetEventTargetData(const TeamSingleQuestData& quest) { return {quest.taskSingleQuestGoalDatas}; }

}  // namespace TeamQuestUtilities

// All quests and chests of the event. Players' records name a quest or chest by its position here, so add new ones at
// the end.
struct TeamQuestData {
  static void Describe(Description<TeamQuestData>& type);

  // Pass these three functions an element of the lists below, not a copy. They find its position by its address.
  int GetQuestIndex(const TeamSingleQuestData& quest) const { return int(&quest - teamSingleQuestDatas.data()); }
  std::string GetQuestIDOf(const TeamSingleQuestData& quest) const;
  std::string GetChestRewardIDOf(const TeamQuestCheckPointRewardData& chest) const;
  const TeamSingleQuestData* GetQuestOf(std::string_view id) const;
  int StarsOf(const std::vector<std::string>& questIds) const;
  int StarsOfAll() const;
  // Returns the prizes for the best members of a team, the first member's prize first. If the content server has some,
  // they replace `firstRankRewards`.
  const std::vector<ItemAmountPair>& FirstRankRewards() const;
  // For content authors. Returns the text keys of all quests, one on each line.
  std::string GetInfoString() const;
  // These two return the path of a picture for one goal, or for a pair of goals. Without a picture, the first returns
  // "", and the second returns `m_defaultTaskImg`.
  std::string_view QuestImage(EventGoalTarget target) const;
  std::string_view QuestImage(EventGoalTarget t1, EventGoalTarget t2) const;

  // Sorted by `goalToReach`, the lowest first.
  std::vector<TeamQuestCheckPointRewardData> teamQuestCheckPointRewardDatas;
  std::vector<ItemAmountPair> firstRankRewards;
  std::vector<TeamSingleQuestData> teamSingleQuestDatas;
  std::vector<TeamQuestImageCollection> m_teamQuestImages;
  std::vector<TeamQuestMultipleTaskImageCollection> m_multipleTaskQuestImages;
  std::string m_defaultTaskImg;
};
