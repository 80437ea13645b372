#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockView.h"

// Shows the freezer's timer with a needle and growing frost. Animation clips move only the freezer's body.
class IceFreezerBlockView final : public LayeredBlockView {
 public:
  static void Describe(Description<IceFreezerBlockView>& type);

  // Turns the needle to `timer` within `seconds`. With 0 seconds it jumps there.
  void ShowTimer(int timer, float seconds);

  Ref<GameObject> needle;
  // The parts that light up: the first is visible when the timer is at 1 or more, the second from 2 on, and so on.
  std::vector<Ref<GameObject>> steps;

 private:
  Tween swing;
};

// Turns the events of the freezer's two destroy clips into callbacks.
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
