#pragma once

#include "game/meta/makeover/interactions/kinds/SlotFadeTaskController.h"

// A part of a hands-on task: the player rubs until a slot is completely gone, like a stain, or completely visible.
class SlotFadeOnTriggerInteractableTaskController final : public SlotFadeTaskController {
 public:
  static void Describe(Description<SlotFadeOnTriggerInteractableTaskController>& type);

  void ExecuteInstant() override;
  void FadeBasedOnMovement() override;
  bool CheckIsInteractionComplete() const override { return value == EndValue(); }
  void OnProgressIcreaseCall(float amount);

  void OnDisabled() override { isSoundPlay = false; }

 private:
  // If true, rubbing fades the slot, but this part is never complete and reports no progress.
  bool canErase = false;
  bool isSoundPlay = false;
};
