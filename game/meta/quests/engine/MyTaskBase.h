#pragma once

#include "game/core/helpers/StringStringDictionary.h"
#include "game/meta/quests/engine/ActiveTask.h"

// Says what the player has done. It uses the keys and values of the tasks' parameters, for example "Target" and "2".
using TaskInput = StringStringDictionary;

class I_Task {
 public:
  virtual ~I_Task() = default;

  // Called when the task's quest becomes New.
  virtual void PreProcess() = 0;
  // Called when this object has just been created.
  virtual void PrepareParameters() = 0;
  virtual void TaskCallBack(const TaskInput* valueDict) = 0;
  virtual void PostProcess() = 0;
  virtual void RefreshTaskState() = 0;
  virtual void ShowGuidance() = 0;
  // Returns the progress as a text, for example "2 / 5".
  virtual std::optional<std::string> GetTargetText() const = 0;
};

// Works for one task of a quest that has started. Reads the task's parameters, counts what the player does, and
// completes the task when the target is reached.
class MyTaskBase : public I_Task {
 public:
  // If true, the amount that the player reports replaces the counter's value. Otherwise it is added.
  virtual bool IsReachTask() const { return false; }
  void PreProcess() override;
  virtual void OnFilteredProcess() {}
  virtual SpritePath_XML GetThumbnail() const { return Info().Thumbnail; }
  void PrepareParameters() override;
  void TaskCallBack(const TaskInput* valueDict) override;
  void PostProcess() override { ActiveTaskInfo->State = TaskStateEnum::Completed; }
  void RefreshTaskState() override;
  void ShowGuidance() override {}
  std::optional<std::string> GetTargetText() const override;
  // Returns the task's parameters as a list: each key, followed by its value.
  virtual std::vector<std::string> GetTranslationParameters() const;

  std::optional<std::string> GetParameterValueWithKey(std::string_view key) const { return Info().Parameter(key); }
  bool HasExtraInfo() const { return !Info().ExtraInfo.empty(); }
  const std::string& GetExtraInfo() const { return Info().ExtraInfo; }
  // Returns the progress from 0 to 1.
  float GetTaskPercentage() const;
  static bool CheckDictionaryWithLocalValue(const TaskInput* dict, std::string_view key, std::string_view value);
  static bool IsGenericParameter(std::string_view ParameterName) {
    return ParameterName == "Any" || ParameterName == "All";
  }

  ActiveTaskPtr ActiveTaskInfo;
  int TargetQuantity = 1;
  TaskInput parameters;

 protected:
  const MyTask& Info() const { return *ActiveTaskInfo->TaskInfo; }
};

class PayXStar final : public MyTaskBase {};

// A task that takes some minutes after the player has paid its stars. QuestTaskController runs the countdown.
class PayXStarWaitYMinute final : public MyTaskBase {
 public:
  static constexpr char YParameterName[] = "Duration";

  // Returns how long the task's countdown lasts. Returns 0 if the task has no valid number of minutes.
  static float SecondsOf(const MyTask& task);

  void PrepareParameters() override;

  // In seconds.
  float duration = 0;
};
