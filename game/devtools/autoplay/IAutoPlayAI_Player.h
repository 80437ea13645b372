#pragma once

#include "engine/objects/Callback.h"

// Plays the board automatically.
class IAutoPlayAI_Player {
 public:
  virtual ~IAutoPlayAI_Player() = default;

  // Starts to play. `onComplete` is called when the player stops by itself, not after TerminateAutoPlayAIModule. If
  // `onAboutToLose` is given, some players call it and stop while one move is left.
  virtual void StartAutoPlayAIAgentModule(Callback<> onComplete, Callback<> onAboutToLose) = 0;
  // Stops at once, without calling a callback.
  virtual void TerminateAutoPlayAIModule() = 0;
  virtual bool IsRunning() const = 0;
};

// Stands in for a player while no automatic player is active.
class NullAI final : public IAutoPlayAI_Player {
 public:
  void StartAutoPlayAIAgentModule(Callback<> onComplete, Callback<>) override { onComplete(); }
  void TerminateAutoPlayAIModule() override {}
  bool IsRunning() const override { return false; }
};
