#pragma once

#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"

// A part of a hands-on task that is complete when a template calls ExecuteInstant. It shows the progress bar, but
// doesn't move it.
class TaskCompleteAfterPerformAction final : public BaseInteractableTaskController {
 public:
  static void Describe(Description<TaskCompleteAfterPerformAction>& type);

  void Init() override;
  void OnFinish() override {}
  void Skip(Callback<> continueSkip) override;
  void PlayAfterComplete() override {}
  void ExecuteInstant();
};
