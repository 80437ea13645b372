#pragma once

#include "engine/time/Routine.h"
#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Only sub-cutscenes and the developers' tools leave Normal.
enum class CutsceneExecutionMode { Normal = 0, Startup = 1, Skip = 2, Idle = 3, Promo = 4, MapPromo = 5 };

// One playing of a cutscene. Its commands run one after another; when any of them has requirements, each runs as soon
// as its own are completed. It must outlive the call that completes it.
class Cutscene final : public Tracked {
 public:
  enum class State { Idle = 0, Started = 1, Paused = 2, Completed = 3 };

  // Before the start: the first commands have been played already, when it was cut off.
  void PassOver(int commandCount);
  Promise<> Start();
  void Pause() { CurrentState = State::Paused; }
  void Resume();
  // Starts the fast-forward.
  void Skip();
  void Complete();

  // Marks them as Inited.
  std::vector<CutsceneCommand*> GetNextCommands();
  CutsceneCommand* GetCommandWithId(int id, std::string_view name) const;
  bool CheckIfRequirementsComplete(const CutsceneCommand& command) const;
  bool CheckIfCutsceneUsesRequirements() const;
  bool CheckIfAllCommandsCompleted() const;
  // Whether a command with IfStuckTask is completed.
  bool CheckIfLastCutsceneCompleted() const;
  Routine WaitForCompleteCutScene();

  State CurrentState = State::Idle;
  std::string CutsceneName;
  int CutseneId = 0;
  int EpisodeNumber = 0;
  std::vector<std::unique_ptr<CutsceneCommand>> commandList;
  CutsceneExecutionMode ExecutionMode = CutsceneExecutionMode::Normal;
  Promise<> OnComplete = Promise<>::Done();
  // Between commands: how many of the first need not be played again if the cutscene is cut off.
  Callback<int> OnAdvanced;

 private:
  void CheckForCommandTrigger();
  void RestoreStage() const;
  bool IsAnyCommandUnderWay() const;
  int CountPlayedForGood() const;
};
