/*
 * Switches off a list of effects after a delay, started by a call or by enabling the component.
 */
#include "game/shell/widgets/AutoOffParticleContainer.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"

REGISTER(AutoOffParticleContainer);

void AutoOffParticleContainer::Describe(Description<AutoOffParticleContainer>& type) {
  type.Field("AllParticles", &AutoOffParticleContainer::AllParticles)
      .Field("Duration", &AutoOffParticleContainer::Duration)
      .Field("_onEnableCall", &AutoOffParticleContainer::_onEnableCall)
      .Call("TurnOffAllParticles", &AutoOffParticleContainer::TurnOffAllParticles);
}

void AutoOffParticleContainer::TurnOffAllParticles() {
  // The delay follows scaled time, so it stands still while the game is paused. The list is read
  // when the delay ends, and empty entries are skipped.
  Tween::After(this, Duration, [this] {
    for (const Ref<GameObject>& effect : AllParticles) {
      if (effect) effect->SetActive(false);
    }
  }).SetScaled();
}

void AutoOffParticleContainer::OnEnabled() {
  if (_onEnableCall) TurnOffAllParticles();
}
