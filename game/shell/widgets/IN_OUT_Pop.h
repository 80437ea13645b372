#pragma once

#include "game/shell/widgets/PanelPop.h"

// The general panel animator. That of the season passes is CafePass::IN_OUT_Pop.
class IN_OUT_Pop final : public PanelPop {
 public:
  static void Describe(Description<IN_OUT_Pop>& type);

  void OutEffectAnim() override;
  // The bounce of the close button.
  void OutCloseButton();

 private:
  void SetStartPoses() override;
  void PlayBodyEffect() override;
  void PopAffected(size_t index) override;
  float RotateDelay(size_t index) const override;
  Routine PopButton(Ref<GameObject> button) override;

  // Each counts only when it is as long as its list of objects.
  std::vector<float> AffectableObjectDelay;
  std::vector<float> RotateObjectDelay;
  Ref<Group> PopUpCanvasGroup;
  Ref<GameObject> closeButton;
};
