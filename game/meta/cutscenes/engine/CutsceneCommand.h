#pragma once

#include <memory>

#include "engine/objects/Ref.h"
#include "engine/time/Promise.h"
#include "game/meta/cutscenes/engine/CutsceneCommandData.h"

class Container;
class Cutscene;
class CutsceneManager;
class CutsceneSkipButton;

// A command that is never played instantly; the skip button hides while it runs.
class INotSkipableCommand {};
// A command that changes the stage for those behind it, or brings it back. A cutscene that was cut off is taken up only
// where the stage is as at its beginning.
class ILastingCommand {
 public:
  enum class Part { Light, Camera, Room };

  virtual ~ILastingCommand() = default;
  virtual Part Changes() const = 0;
  virtual bool BringsStageBack() const = 0;
};
// A command that only puts the stage in order for the one behind it. A cutscene that was cut off between them is taken
// up with it.
class IStageResetCommand {};
// A command that leaves its own stage to those behind it, until one puts it in order.
class IStagingCommand {
 public:
  virtual ~IStagingCommand() = default;
  // For a cutscene that was cut off behind it: the stage alone, without the command's work.
  virtual void SetStage() = 0;
};
// A command for idle moments.
class IIdleOnlyCommand {};

// A command that has something to do when its cutscene is played in the mode Startup.
class IExecuteOnStartup {
 public:
  virtual ~IExecuteOnStartup() = default;
  virtual void ExecuteStartup() = 0;
};

// One step of a cutscene. REGISTER a class, and cutscene data can name it. It reads its parameters in
// ProcessCommandData, does its work in Execute, and calls Complete, at once or later. One that throws is completed.
// Its tweens, routines and subscriptions end with its cutscene.
class CutsceneCommand : public Tracked {
 public:
  NAMED_ENUM_IN_CLASS(State, Idle = 0, Started = 1, Completed = 2, Inited = 3);
  static constexpr char ChatCommand[] = "StartDialog";

  class Factory {
   public:
    // Off while the validations run.
    static inline bool ProcessCommandData = true;

    Factory(Container& container, ::CutsceneManager& manager) : container(container), manager(manager) {}
    // Throws when no such class is registered.
    std::unique_ptr<CutsceneCommand> Create(const CutsceneCommandData& record, Cutscene& cutscene) const;

   private:
    Container& container;
    ::CutsceneManager& manager;
  };

  virtual std::string ToString() const;
  // For all commands, when the cutscene starts.
  virtual void Awake() {}
  virtual void Execute() {}
  // In a sub-cutscene that is skipped.
  virtual void ExecuteInstant() {}
  virtual void ExecutePromo();
  virtual void ExecuteMapPromo();
  virtual void Skip() {}
  // Only the first call counts. An override ends by calling this one.
  virtual void Complete();
  virtual void ProcessCommandData() {}

  // For the cutscene alone.
  void Start();
  void ShowSkipButton() const;
  bool IsUnskippableByParameter() const { return commandData.stopskip; }
  bool IsHideSkipButton() const;
  void LogState(std::string_view mode) const;

  Ref<::CutsceneManager> CutsceneManager;
  std::string cutsceneName;
  CutsceneCommandData commandData;
  Ref<Cutscene> cutscene;
  State CurrentState = State::Idle;
  Promise<> OnCompleted = Promise<>::Done();

 protected:
  // Completion, as the callback of whatever the command has started.
  Callback<> Completion() { return {this, &CutsceneCommand::Complete}; }

 private:
  void ExecuteInMode();
  void ExecuteNormally();
  CutsceneSkipButton* SkipButton() const;
};
