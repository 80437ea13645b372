#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockView.h"

// The freezer's dial, and the frost that grows on it. The clips move only its body.
class IceFreezerBlockView final : public LayeredBlockView {
 public:
  static void Describe(Description<IceFreezerBlockView>& type);

  // With 0 seconds the needle jumps.
  void ShowTimer(int timer, float seconds);

  Ref<GameObject> needle;
  // For each step from 1 on, what shows from there upwards.
  std::vector<Ref<GameObject>> steps;

 private:
  Tween swing;
};

// The events of the freezer's two destroy clips.
class IceFreezerBlockAnimationComponent final : public BlockAnimationComponent {
 public:
  static void Describe(Description<IceFreezerBlockAnimationComponent>& type);

  void RegisterStartSpreadEvent(Callback<> action) { startSpreadEvent = std::move(action); }
  void OnStartSpread() { Relay(startSpreadEvent); }
  void RegisterRevealObjectsEvent(Callback<> action) { revealObjectsEvent = std::move(action); }
  void OnRevealObjects() { Relay(revealObjectsEvent); }
  void ClearAnimationActions() override;

 private:
  Callback<> startSpreadEvent;
  Callback<> revealObjectsEvent;
};
