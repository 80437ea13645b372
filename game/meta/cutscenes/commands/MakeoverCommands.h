#pragma once

#include <functional>

#include "game/meta/cutscenes/commands/SkinSetCollection.h"
#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// The commands that hand the screen over to the make-over.

// Plays the task "SkinSetId": the work, or the player's choice.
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
  // False, and a line in the log, for a task that the game does not know.
  bool Try(const std::function<void(const SkinSetData&)>& action) const;
  SkinSetData GetSkinSet() const;
  // Of this task in its cutscene: a guest's hair is cut first, and coloured then.
  bool IsFirst() const;
};

// Shows the room of the episode that the story has reached. With "EpisodeNumber" it only looks into that one's, as the
// player furnished it, and the story stays where it is.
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

// After "Duration" seconds the guest is at rest and the choices are gone.
class SetDefaultCommand final : public CutsceneCommand, public INotSkipableCommand, public IStageResetCommand {
 public:
  void ProcessCommandData() override { _duration = commandData.GetOptionalFloatParam("Duration", 0); }
  void Execute() override;
  void ExecutePromo() override { Execute(); }

 private:
  void Reset();

  float _duration = 0;
};

// Before and after: first the room, then the guest. Whoever has seen its beginning may skip the rest.
class RevealCommand final : public CutsceneCommand, public INotSkipableCommand {
 public:
  void Execute() override;
  void ExecuteInstant() override { Execute(); }

 private:
  static constexpr float kSecondsBeforeSkip = 3;

  void RevealRoom();
  void RevealGuest();
};
