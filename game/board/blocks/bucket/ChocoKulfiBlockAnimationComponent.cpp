/*
 * Binds the events of the bucket's clip, by name, to the methods that run the registered
 * callbacks, and drops these callbacks on request.
 */
#include "game/board/blocks/bucket/ChocoKulfiBlockAnimationComponent.h"

REGISTER(ChocoKulfiBlockAnimationComponent);

void ChocoKulfiBlockAnimationComponent::Describe(Description<ChocoKulfiBlockAnimationComponent>& type) {
  using Self = ChocoKulfiBlockAnimationComponent;
  type.Base<BlockAnimationComponent>()
      .Call("OnRevealObjects", &Self::OnRevealObjects)
      .Call("OnCreateIce", &Self::OnCreateIce)
      .Call("OnCreateChocoKulfis", &Self::OnCreateChocoKulfis)
      .Call("OnCreateParticles", &Self::OnCreateParticles);
}

void ChocoKulfiBlockAnimationComponent::ClearAnimationActions() {
  BlockAnimationComponent::ClearAnimationActions();
  // All four must go, or a later clip could run a callback of an earlier use.
  revealObjectsEvent = createParticlesEvent = createChocoKulfisEvent = nullptr;
  createIceEvent = nullptr;
}
