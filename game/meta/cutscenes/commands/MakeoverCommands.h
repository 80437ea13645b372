#pragma once

#include <functional>

#include "game/meta/cutscenes/commands/SkinSetCollection.h"
#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Cutscene commands that show the make-over: its tasks, its rooms and the reveal at the end of an episode.

// Plays the make-over task that the parameter "SkinSetId" names: shows the work in the room, or lets the player choose
// a look.
class StartSkinSetSelection final : public CutsceneCommand,
                                    public INotSkipableCommand,
                                    public IExecuteOnStartup,
                                    public IStagingCommand {
 public:
  void Execute() override;
  void ExecuteInstant() override;
  void ExecuteStartup() override { Complete(); }
  void SetStage() override;

 private:
  // Calls `action` with the task's data. If the game doesn't know the task, logs an error and returns false.
  bool Try(const std::function<void(const SkinSetData&)>& action) const;
  SkinSetData GetSkinSet() const;
  // Whether this is the first command for the task in its cutscene. A task can have two: one to cut the guest's hair,
  // and one to colour it.
  bool IsFirst() const;
};

// Opens the room of the episode that the story has reached. With the parameter "EpisodeNumber" it only shows the room
// of that episode, as the player has furnished it, and the story stays where it is.
class SetEpisodeCommand final : public CutsceneCommand, public INotSkipableCommand, public ILastingCommand {
 public:
  void ProcessCommandData() override { visited = commandData.GetOptionalIntParam("EpisodeNumber", 0); }
  void Execute() override;
  void ExecuteInstant() override { Execute(); }
  Part Changes() const override { return Part::Room; }
  bool BringsStageBack() const override;

 private:
  int visited = 0;
};

// Waits for as many seconds as the parameter "Duration" says. Then puts the guest back to the usual place in the room,
// and closes the choice panel.
class SetDefaultCommand final : public CutsceneCommand, public INotSkipableCommand, public IStageResetCommand {
 public:
  void ProcessCommandData() override { _duration = commandData.GetOptionalFloatParam("Duration", 0); }
  void Execute() override;
  void ExecutePromo() override { Execute(); }

 private:
  void Reset();

  float _duration = 0;
};

// Shows what the player has achieved in an episode: the room before and after, then the guest before and after. After
// three seconds a button appears that skips the rest.
class RevealCommand final : public CutsceneCommand, public INotSkipableCommand {
 public:
  void Execute() override;
  void ExecuteInstant() override { Execute(); }

 private:
  static constexpr float kSecondsBeforeSkip = 3;

  void RevealRoom();
  void RevealGuest();
};
