#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/pieces/drops/DropCandyItemController.h"

// Turns an event of the fruit's clip into a callback. At this event the fruit's copy starts to fly to the goal.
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

// A fruit under pink jelly. It hops out when the last layer of jelly is removed.
class PinkFruitDropController final : public DropCandyItemController {
 public:
  static void Describe(Description<PinkFruitDropController>& type) { type.Base<DropCandyItemController>(); }

  // Calls `onStartTween` once, at the latest when the clip ends. The fruit's object returns to the pool later, together
  // with its container.
  void AnimatePinkFruitDestroy(Callback<> nearEnd, Callback<GameObject&> onStartTween, Callback<> onComplete) override;
};
