#pragma once

#include "game/meta/makeover/interactions/kinds/SlotFadeTaskController.h"

// A part of a hands-on task: rubbing changes the alpha of a slot by a fixed amount. The slot may still be half visible
// at the end.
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

  // The first is how much the alpha changes in total, the second how much of that is left.
  float maxFadeAmount = 1;
  float finalFadeAmount = 0;
};
