#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Enum.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct Sprite;

// What a task can ask for. The names are part of the stored keys, so don't change them.
NAMED_ENUM(DailyTaskType, RedCandy, BlueCandy, MagicWand, Coin, BombRocket, Propeller, Mallet, Multirocket, MapTasks,
           WatchAds, YellowCandy, GreenCandy, CompleteLevels, CompleteLevelsWithoutFail, SendLivesToTeamMates,
           StayInGame, RequestLife);

namespace DailyTaskSO {

struct MultiDailyTask {
  static void Describe(Description<MultiDailyTask>& type);

  DailyTaskType taskType{};
  // How many the task asks for, for example 200 candies. For `StayInGame` in minutes.
  int TargetValue = 0;
};

struct AchievementTaskData {
  // The marks of a task. The store has a mark both at the end of the key and as the value:
  // "DailyTaskPrefix7CompleteLevelsClaimed" holds "Claimed".
  static constexpr char Claimed[] = "Claimed";
  static constexpr char Completed[] = "Completed";

  static void Describe(Description<AchievementTaskData>& type);

  // Returns the store's key for the progress of `subTask`, for example "DailyTaskPrefix7CompleteLevels".
  std::string KeyOf(const MultiDailyTask& subTask) const;
  bool HasMark(std::string_view mark) const;
  // Marks the task. This replaces its progress and any other mark.
  void Mark(std::string_view mark) const;
  void DeleteKeys() const;

  int TaskID = 0;
  // Only the first reward is shown and paid.
  std::vector<ItemAmountPair> TaskRewards;
  std::vector<MultiDailyTask> MultiTaskType;
};

}  // namespace DailyTaskSO

// Each day has one task of each group, in this order. `None` means that `tasks.json` names no group for the task, which
// is a mistake.
NAMED_ENUM(DailyTaskGroup, None, Candies, Boosters, Others);

// A task from `content/templates/dailytasks/tasks.json`, with all that the board shows of it.
struct DailyTaskTemplate {
  static void Describe(Description<DailyTaskTemplate>& type);

  DailyTaskGroup group{};
  // Identifies the task in the store, which keeps the names of today's tasks.
  std::string name;
  // A text key. In the text, {0} stands for the target of the first sub-task.
  std::string description;
  std::shared_ptr<const Sprite> icon;
  DailyTaskSO::AchievementTaskData TaskData;
};
