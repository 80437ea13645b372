#pragma once

#include <vector>

#include "game/meta/makeover/interactions/kinds/RubbingTaskController.h"

// A part of a hands-on task: rubbing changes a slot from bleached to the colour that the player has picked. If `SlotId`
// is empty, it changes all slots that the picked option colours. Hair needs that, because its slots depend on the
// haircut.
class SpineColorChangeOnTriggerInteractableTaskContainer final : public RubbingTaskController {
 public:
  static void Describe(Description<SpineColorChangeOnTriggerInteractableTaskContainer>& type);

  void Init() override;
  void PlayAfterComplete() override;
  void ExecuteInstant() override;
  void FadeBasedOnMovement() override;

  GameObject* Tip() const override { return triggerObject; }
  GameObject* Mover() const override { return cleanerObject; }

 private:
  std::vector<std::string> Slots() const;
  void Tint(Color colorvalue);

  Ref<GameObject> triggerObject;
  float fadevalue = 0;
};
