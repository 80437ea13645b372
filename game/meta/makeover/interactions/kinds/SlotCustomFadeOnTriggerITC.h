#pragma once

#include "game/meta/makeover/interactions/kinds/SlotFadeTaskController.h"

// Rubbing fades a slot by a fixed amount, wherever its alpha then stands.
class SlotCustomFadeOnTriggerITC final : public SlotFadeTaskController {
 public:
  static void Describe(Description<SlotCustomFadeOnTriggerITC>& type);

  void Init() override;
  void PlayAfterComplete() override;
  void ExecuteInstant() override;
  void FadeBasedOnMovement() override;
  bool CheckIsInteractionComplete() const override { return finalFadeAmount <= 0; }

 private:
  void OnEffectBegins() override { TaskEffects::Play(FinishClip); }

  // The whole change of alpha, and what is left of it.
  float maxFadeAmount = 1;
  float finalFadeAmount = 0;
};
