#pragma once

#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"

// A kind that an authored call completes. It shows the progress bar, but does not move it.
class TaskCompleteAfterPerformAction final : public BaseInteractableTaskController {
 public:
  static void Describe(Description<TaskCompleteAfterPerformAction>& type);

  void Init() override;
  void OnFinish() override {}
  void Skip(Callback<> continueSkip) override;
  void PlayAfterComplete() override {}
  void ExecuteInstant();
};
