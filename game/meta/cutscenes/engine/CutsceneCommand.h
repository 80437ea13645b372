#pragma once

#include <memory>

#include "engine/objects/Ref.h"
#include "engine/time/Promise.h"
#include "game/meta/cutscenes/engine/CutsceneCommandData.h"

class Container;
class Cutscene;
class CutsceneManager;
class CutsceneSkipButton;

// Marks a command that runs normally even in the mode Skip, in which other commands do their work at once. The skip
// button is hidden while it runs, except during a dialogue.
class INotSkipableCommand {};
// A command that changes the light, the camera or the room for the commands after it, or changes them back. An
// interrupted cutscene only goes on at a point where nothing is changed. For example, if the game is closed during a
// night, the cutscene goes on before that night.
class ILastingCommand {
 public:
  enum class Part { Light, Camera, Room };

  virtual ~ILastingCommand() = default;
  virtual Part Changes() const = 0;
  virtual bool BringsStageBack() const = 0;
};
// Marks a command that only prepares the stage for the next command. If a cutscene is interrupted between the two, it
// goes on with the first one.
class IStageResetCommand {};
// A command that leaves the guest in a special place for the commands after it. For example, the guest is still seen
// from near after a haircut.
class IStagingCommand {
 public:
  virtual ~IStagingCommand() = default;
  // Puts the guest where the command's work would have left them, without doing the work again. Called if an
  // interrupted cutscene goes on after this command.
  virtual void SetStage() = 0;
};
// Marks a command for moments when the main screen is idle. Nothing reads this mark.
class IIdleOnlyCommand {};

// A command that has something to do if its cutscene is played in the mode Startup.
class IExecuteOnStartup {
 public:
  virtual ~IExecuteOnStartup() = default;
  virtual void ExecuteStartup() = 0;
};

// A step of a cutscene. REGISTER the class, and a cutscene's data can name it. The class reads its parameters in
// ProcessCommandData and does its work in Execute, which must lead to a call of Complete, at once or later. If Execute
// throws an exception, the command counts as completed. Tweens, routines and subscriptions that belong to the command
// end with its cutscene.
class CutsceneCommand : public Tracked {
 public:
  NAMED_ENUM_IN_CLASS(State, Idle = 0, Started = 1, Completed = 2, Inited = 3);
  static constexpr char ChatCommand[] = "StartDialog";

  class Factory {
   public:
    // If false, Create doesn't call the commands' ProcessCommandData. It is only off while CutsceneManager checks all
    // cutscenes.
    static inline bool ProcessCommandData = true;

    Factory(Container& container, ::CutsceneManager& manager) : container(container), manager(manager) {}
    // Throws if there is no registered class with the record's name.
    std::unique_ptr<CutsceneCommand> Create(const CutsceneCommandData& record, Cutscene& cutscene) const;

   private:
    Container& container;
    ::CutsceneManager& manager;
  };

  virtual std::string ToString() const;
  // Called for all commands when the cutscene starts.
  virtual void Awake() {}
  virtual void Execute() {}
  // Does the work at once, without showing anything. Called in the mode Skip.
  virtual void ExecuteInstant() {}
  virtual void ExecutePromo();
  virtual void ExecuteMapPromo();
  virtual void Skip() {}
  // Ends the command, and lets the cutscene go on. Only the first call counts. An override must end by calling this
  // function.
  virtual void Complete();
  virtual void ProcessCommandData() {}

  // Derived classes don't call the next five functions.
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
  // Returns a callback that completes this command. Pass it to whatever the command has to wait for, such as a popup.
  Callback<> Completion() { return {this, &CutsceneCommand::Complete}; }

 private:
  void ExecuteInMode();
  void ExecuteNormally();
  CutsceneSkipButton* SkipButton() const;
};
