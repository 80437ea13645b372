#include "game/board/core/animation/BaseAnimationComponent.h"

REGISTER(BaseAnimationComponent);

void BaseAnimationComponent::Describe(Description<BaseAnimationComponent>& type) {
  type.Call("OnAnimationComplete", &BaseAnimationComponent::OnAnimationComplete);
}

void BaseAnimationComponent::OnAnimationComplete() {
  const Callback<> action = animationCompleteAction;
  action();
  StopAll();
}
