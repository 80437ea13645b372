/*
 * Passes an animation's trigger on to a callback that other code registers beforehand.
 */
#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"

class MyBoardRearrangeAnimComponent final : public BaseAnimationComponent {
 public:
  static void Describe(Description<MyBoardRearrangeAnimComponent>& type);

  /* There is room for one callback, so registering another replaces the first. */
  void RegisterAnimationTriggerEvent(Callback<> callback) { rearrangeAnimationTriggerEvent = std::move(callback); }
  void OnAnimationTrigger() { Relay(rearrangeAnimationTriggerEvent); }

 private:
  Callback<> rearrangeAnimationTriggerEvent;
};
