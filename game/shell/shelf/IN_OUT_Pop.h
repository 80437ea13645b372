#pragma once

#include "engine/objects/Callback.h"
#include "game/shell/widgets/PanelPop.h"

namespace CafePass {

// Opens and closes a panel of a season pass with an animation. PanelPop describes how.
class IN_OUT_Pop final : public PanelPop {
 public:
  NAMED_ENUM_IN_CLASS(PopUpAnimationType, DEFAULT = 0, MILD_SCALE = 1);

  static void Describe(Description<IN_OUT_Pop>& type);

  void OutEffectAnim() override;
  // `action` runs when the closing panel has shrunk away. It never runs if IsJustInsideAnimation is true.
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

// Opens a panel when its own object is enabled, and closes the panel when its own object is disabled.
class PopOnOffHelper final : public Component {
 public:
  static void Describe(Description<PopOnOffHelper>& type);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<IN_OUT_Pop> instance;
};

}  // namespace CafePass
