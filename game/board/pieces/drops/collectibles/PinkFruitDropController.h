#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/pieces/drops/DropCandyItemController.h"

// Relays the event of a fruit's hop at which its copy starts for the goal.
class PinkFruitAnimationComponent final : public BaseAnimationComponent {
 public:
  static void Describe(Description<PinkFruitAnimationComponent>& type);

  void RegisterStartTweenEvent(Callback<> action) { startTweenEvent = std::move(action); }
  void OnStartTween() { Relay(startTweenEvent); }
  GameObject& GetTweenPositionObj() const { return *tweenPositionObj; }
  void ClearAnimationActions() override;

 private:
  Ref<GameObject> tweenPositionObj;
  Callback<> startTweenEvent;
};

// Lies under pink jelly, and hops out when its last layer goes.
class PinkFruitDropController final : public DropCandyItemController {
 public:
  static void Describe(Description<PinkFruitDropController>& type) { type.Base<DropCandyItemController>(); }

  // `onStartTween` comes once, at the end at the latest. The fruit goes back to the pool with its container.
  void AnimatePinkFruitDestroy(Callback<> nearEnd, Callback<GameObject&> onStartTween, Callback<> onComplete) override;
};
