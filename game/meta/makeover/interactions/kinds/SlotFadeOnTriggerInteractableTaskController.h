#pragma once

#include "game/meta/makeover/interactions/kinds/SlotFadeTaskController.h"

// The wipe kind: rubbing fades a slot until it is wholly gone, or wholly there.
class SlotFadeOnTriggerInteractableTaskController final : public SlotFadeTaskController {
 public:
  static void Describe(Description<SlotFadeOnTriggerInteractableTaskController>& type);

  void ExecuteInstant() override;
  void FadeBasedOnMovement() override;
  bool CheckIsInteractionComplete() const override { return value == EndValue(); }
  void OnProgressIcreaseCall(float amount);

  void OnDisabled() override { isSoundPlay = false; }

 private:
  // The slot fades, but the task never completes and reports no progress.
  bool canErase = false;
  bool isSoundPlay = false;
};
