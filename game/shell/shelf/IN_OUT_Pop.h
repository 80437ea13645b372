#pragma once

#include "engine/objects/Callback.h"
#include "game/shell/widgets/PanelPop.h"

namespace CafePass {

// The panel animator of the season passes.
class IN_OUT_Pop final : public PanelPop {
 public:
  NAMED_ENUM_IN_CLASS(PopUpAnimationType, DEFAULT = 0, MILD_SCALE = 1);

  static void Describe(Description<IN_OUT_Pop>& type);

  void OutEffectAnim() override;
  // Runs when the body has shrunk away; never with IsJustInsideAnimation.
  void SetCloseAction(Callback<> action) { CloseAction = std::move(action); }

 private:
  void SetStartPoses() override;
  void PlayBodyEffect() override;
  void PopAffected(size_t index) override;
  Routine PopButton(Ref<GameObject> button) override;
  void FinishClosing();

  PopUpAnimationType popUpAnimationType = PopUpAnimationType::DEFAULT;
  Callback<> CloseAction;
};

// Opens a panel while its own object is enabled, and closes it afterwards.
class PopOnOffHelper final : public Component {
 public:
  static void Describe(Description<PopOnOffHelper>& type);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<IN_OUT_Pop> instance;
};

}  // namespace CafePass
