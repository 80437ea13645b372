#include "game/board/core/animation/AnimationCompleteComponent.h"

REGISTER(AnimationCompleteComponent);

void AnimationCompleteComponent::Describe(Description<AnimationCompleteComponent>& type) {
  type.Call("OnAnimationComplete", &AnimationCompleteComponent::OnAnimationComplete);
}

void AnimationCompleteComponent::OnAnimationComplete() {
  const Callback<> callback = animationCompleteEvent;
  callback();
  StopAll();
}
