#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Enum.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct Sprite;

// The names are part of the stored keys.
NAMED_ENUM(DailyTaskType, RedCandy, BlueCandy, MagicWand, Coin, BombRocket, Propeller, Mallet, Multirocket, MapTasks,
           WatchAds, YellowCandy, GreenCandy, CompleteLevels, CompleteLevelsWithoutFail, SendLivesToTeamMates,
           StayInGame, RequestLife);

namespace DailyTaskSO {

struct MultiDailyTask {
  static void Describe(Description<MultiDailyTask>& type);

  DailyTaskType taskType{};
  // Minutes for StayInGame.
  int TargetValue = 0;
};

struct AchievementTaskData {
  // Each is the suffix of a key and its value.
  static constexpr char Claimed[] = "Claimed";
  static constexpr char Completed[] = "Completed";

  static void Describe(Description<AchievementTaskData>& type);

  // Of the sub-task's progress: "DailyTaskPrefix7RedCandy".
  std::string KeyOf(const MultiDailyTask& subTask) const;
  // Whether the first sub-task bears it.
  bool HasMark(std::string_view mark) const;
  // Puts the mark on every sub-task, in place of its progress and of any other mark.
  void Mark(std::string_view mark) const;
  void DeleteKeys() const;

  int TaskID = 0;
  // Only the first is shown and paid.
  std::vector<ItemAmountPair> TaskRewards;
  std::vector<MultiDailyTask> MultiTaskType;
};

}  // namespace DailyTaskSO

// A day has one task of each, in this order. None is for a task that names no group.
NAMED_ENUM(DailyTaskGroup, None, Candies, Boosters, Others);

// A task with all that its row shows.
struct DailyTaskTemplate {
  static void Describe(Description<DailyTaskTemplate>& type);

  DailyTaskGroup group{};
  // What the day's draw stores.
  std::string name;
  // A term; {0} is the first sub-task's target.
  std::string description;
  std::shared_ptr<const Sprite> icon;
  DailyTaskSO::AchievementTaskData TaskData;
};
