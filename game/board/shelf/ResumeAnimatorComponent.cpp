/*
 * Notes the animator's state and time when switched off, and plays from there when switched on.
 */
#include "game/board/shelf/ResumeAnimatorComponent.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"

REGISTER(ResumeAnimatorComponent);

void ResumeAnimatorComponent::OnEnabled() {
  Animator* const animator = Object().Get<Animator>();
  // The state is empty before the first switch-off and after OnUseEnded, so nothing is resumed
  // then.
  if (animator && !state.empty()) animator->PlayFrom(state, seconds);
}

void ResumeAnimatorComponent::OnDisabled() {
  const Animator* const animator = Object().Get<Animator>();
  if (!animator) return;
  state = animator->State();
  seconds = animator->Time();
}
