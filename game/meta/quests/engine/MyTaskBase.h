#pragma once

#include "game/core/helpers/StringStringDictionary.h"
#include "game/meta/quests/engine/ActiveTask.h"

// What the player has done, in the words of a task's parameters.
using TaskInput = StringStringDictionary;

class I_Task {
 public:
  virtual ~I_Task() = default;

  // The task's quest has become new.
  virtual void PreProcess() = 0;
  // The object has just been made.
  virtual void PrepareParameters() = 0;
  virtual void TaskCallBack(const TaskInput* valueDict) = 0;
  virtual void PostProcess() = 0;
  virtual void RefreshTaskState() = 0;
  virtual void ShowGuidance() = 0;
  // "2 / 5".
  virtual std::optional<std::string> GetTargetText() const = 0;
};

// Works for one task in play: holds its parameters, and decides from input when it is complete.
class MyTaskBase : public I_Task {
 public:
  // True makes input set the counter, not add to it.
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
  // Keys and values in turn.
  virtual std::vector<std::string> GetTranslationParameters() const;

  std::optional<std::string> GetParameterValueWithKey(std::string_view key) const { return Info().Parameter(key); }
  bool HasExtraInfo() const { return !Info().ExtraInfo.empty(); }
  const std::string& GetExtraInfo() const { return Info().ExtraInfo; }
  // From 0 to 1.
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

// Is paid, and then takes its time; the story runs the timer.
class PayXStarWaitYMinute final : public MyTaskBase {
 public:
  static constexpr char YParameterName[] = "Duration";

  // 0 when the task names no minutes that can be read.
  static float SecondsOf(const MyTask& task);

  void PrepareParameters() override;

  // Seconds.
  float duration = 0;
};
