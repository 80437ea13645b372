#pragma once

#include <string>
#include <vector>

#include "game/liveops/eventdata/EventTables.h"

NAMED_ENUM(MultipleTaskEventGoal, Propeller_MultiRocket, Propeller_Mallet, BombRocket_MultiRocket, BombRocket_Mallet,
           MultiColorBooster_MultiRocket);

using QuestTaskGoal = TaskSingleQuestGoalData;

// A quest's goals, for who shows them.
struct EventTargetData {
  std::vector<QuestTaskGoal> taskGoals;
};

struct TeamSingleQuestData {
  static constexpr char QuestIDFormat[] = "TeamQuest_{0}";
  static void Describe(Description<TeamSingleQuestData>& type);

  std::string InfoString() const;
  int TotalTarget() const;

  // A term; {0} and {1} take the goals' amounts.
  std::string questInfoString;
  int starRewardOfQuest = 1;
  // The amount is paid in coins.
  ItemAmountPair questReward;
  std::vector<TaskSingleQuestGoalData> taskSingleQuestGoalDatas;
  // So many members of a team can hold the quest, running or finished.
  int totalNumberOfTasks = 5;
};

struct TeamQuestCheckPointRewardData {
  static constexpr char ChestRewardIDFormat[] = "TeamQuest_Chest_{0}";
  static void Describe(Description<TeamQuestCheckPointRewardData>& type);

  // The served sheet's for this goal, else its own.
  const std::vector<ItemAmountPair>& RewardsOfChest() const;
  // One member's share of those.
  std::vector<ItemAmountPair> DividedRewardsOfChest() const;

  int goalToReach = 0;
  std::vector<ItemAmountPair> rewardsOfChest;
};

// Pictures are kept as paths: the data live as long as the process, and must not hold the atlases.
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

// The quests and chests. Their ids are their positions, so new ones go at the end.
struct TeamQuestData {
  static void Describe(Description<TeamQuestData>& type);

  // The quest or chest must be an element of the lists below.
  int GetQuestIndex(const TeamSingleQuestData& quest) const { return int(&quest - teamSingleQuestDatas.data()); }
  std::string GetQuestIDOf(const TeamSingleQuestData& quest) const;
  std::string GetChestRewardIDOf(const TeamQuestCheckPointRewardData& chest) const;
  const TeamSingleQuestData* GetQuestOf(std::string_view id) const;
  int StarsOf(const std::vector<std::string>& questIds) const;
  int StarsOfAll() const;
  // By rank; the served sheet's, if it has any.
  const std::vector<ItemAmountPair>& FirstRankRewards() const;
  // For authors: the quests' terms, a line each.
  std::string GetInfoString() const;
  // Empty without one.
  std::string_view QuestImage(EventGoalTarget target) const;
  std::string_view QuestImage(EventGoalTarget t1, EventGoalTarget t2) const;

  // By rising goal.
  std::vector<TeamQuestCheckPointRewardData> teamQuestCheckPointRewardDatas;
  std::vector<ItemAmountPair> firstRankRewards;
  std::vector<TeamSingleQuestData> teamSingleQuestDatas;
  std::vector<TeamQuestImageCollection> m_teamQuestImages;
  std::vector<TeamQuestMultipleTaskImageCollection> m_multipleTaskQuestImages;
  std::string m_defaultTaskImg;
};
