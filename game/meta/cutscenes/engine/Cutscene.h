#pragma once

#include "engine/time/Routine.h"
#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// How a cutscene's commands are run. The story's cutscenes use Normal, and the remark after a level uses Idle. Startup
// and Skip are for cutscenes inside others, Promo and MapPromo for a cheat that films the story.
enum class CutsceneExecutionMode { Normal = 0, Startup = 1, Skip = 2, Idle = 3, Promo = 4, MapPromo = 5 };

// A cutscene while it is played. Its commands run one after another. But if any command has requirements, each command
// starts as soon as the ones that it requires are completed. Keep the object until the call that completes it has
// returned.
class Cutscene final : public Tracked {
 public:
  enum class State { Idle = 0, Started = 1, Paused = 2, Completed = 3 };

  // Call this before Start, for a cutscene that was interrupted. Skips the first commands, which have been played
  // already.
  void PassOver(int commandCount);
  Promise<> Start();
  void Pause() { CurrentState = State::Paused; }
  void Resume();
  // Starts the fast-forward.
  void Skip();
  void Complete();

  // Returns the commands that can start now, and marks them as Inited.
  std::vector<CutsceneCommand*> GetNextCommands();
  CutsceneCommand* GetCommandWithId(int id, std::string_view name) const;
  bool CheckIfRequirementsComplete(const CutsceneCommand& command) const;
  bool CheckIfCutsceneUsesRequirements() const;
  bool CheckIfAllCommandsCompleted() const;
  // Whether a command marked with IfStuckTask is completed.
  bool CheckIfLastCutsceneCompleted() const;
  Routine WaitForCompleteCutScene();

  State CurrentState = State::Idle;
  std::string CutsceneName;
  int CutseneId = 0;
  int EpisodeNumber = 0;
  std::vector<std::unique_ptr<CutsceneCommand>> commandList;
  CutsceneExecutionMode ExecutionMode = CutsceneExecutionMode::Normal;
  Promise<> OnComplete = Promise<>::Done();
  // Called between commands. Tells how many of the first commands need not be played again if the game is closed now.
  Callback<int> OnAdvanced;

 private:
  void CheckForCommandTrigger();
  void RestoreStage() const;
  bool IsAnyCommandUnderWay() const;
  int CountPlayedForGood() const;
};
