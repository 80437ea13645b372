#pragma once

#include "game/shell/widgets/PanelPop.h"

// Opens and closes a panel with an animation. PanelPop describes how. For season passes there is another class,
// CafePass::IN_OUT_Pop.
class IN_OUT_Pop final : public PanelPop {
 public:
  static void Describe(Description<IN_OUT_Pop>& type);

  void OutEffectAnim() override;
  // Makes the close button bounce.
  void OutCloseButton();

 private:
  void SetStartPoses() override;
  void PlayBodyEffect() override;
  void PopAffected(size_t index) override;
  float RotateDelay(size_t index) const override;
  Routine PopButton(Ref<GameObject> button) override;

  // In seconds, one delay for each entry of AffectableObject and of RotateObjects. A list that has another length than
  // its list of objects is ignored.
  std::vector<float> AffectableObjectDelay;
  std::vector<float> RotateObjectDelay;
  Ref<Group> PopUpCanvasGroup;
  Ref<GameObject> closeButton;
};
