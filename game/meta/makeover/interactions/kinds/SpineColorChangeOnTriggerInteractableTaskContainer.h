#pragma once

#include <vector>

#include "game/meta/makeover/interactions/kinds/RubbingTaskController.h"

// The colour kind: rubbing tints a slot from white to the colour of the picked choice. Without a `SlotId` it tints all
// slots that the choice colours, which suits hair, whose slots hang on the cut.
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
