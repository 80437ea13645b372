/*
 * Makes the two event handlers callable by name, and drops their callbacks together with those of
 * the base class, so that none is left from an earlier removal.
 */
#include "game/board/blocks/BlockAnimationComponent.h"

REGISTER(BlockAnimationComponent);

void BlockAnimationComponent::Describe(Description<BlockAnimationComponent>& type) {
  type.Base<BaseAnimationComponent>()
      .Call("OnStartFall", &BlockAnimationComponent::OnStartFall)
      .Call("OnHideBaseStart", &BlockAnimationComponent::OnHideBaseStart);
}

void BlockAnimationComponent::ClearAnimationActions() {
  BaseAnimationComponent::ClearAnimationActions();
  startFallEvent = nullptr;
  hideBaseStartEvent = nullptr;
}
