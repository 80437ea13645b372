#pragma once

#include "engine/objects/Callback.h"

// Somebody who plays the board by himself.
class IAutoPlayAI_Player {
 public:
  virtual ~IAutoPlayAI_Player() = default;

  // `onComplete` comes when he finishes by himself. Given `onAboutToLose`, some kinds stop before the last move.
  virtual void StartAutoPlayAIAgentModule(Callback<> onComplete, Callback<> onAboutToLose) = 0;
  // At once, and without a callback.
  virtual void TerminateAutoPlayAIModule() = 0;
  virtual bool IsRunning() const = 0;
};

// Stands in while nobody plays.
class NullAI final : public IAutoPlayAI_Player {
 public:
  void StartAutoPlayAIAgentModule(Callback<> onComplete, Callback<>) override { onComplete(); }
  void TerminateAutoPlayAIModule() override {}
  bool IsRunning() const override { return false; }
};
