/*
 * Lets a tool's clip call its touch, release and sound handlers by name, and drops the two
 * callbacks when the use ends.
 */
#include "game/board/powerups/relays/MalletAnimationComponent.h"

#include "game/shell/audio/AudioManager.h"

REGISTER(MalletAnimationComponent);

void MalletAnimationComponent::Describe(Description<MalletAnimationComponent>& type) {
  type.Base<PowerUpRelay>()
      .Call("OnTriggerTouch", &MalletAnimationComponent::OnTriggerTouch)
      .Call("OnTriggerRelease", &MalletAnimationComponent::OnTriggerRelease)
      .Call("PlaySpawnSound", &MalletAnimationComponent::PlaySpawnSound);
}

// Needs no registered callback, so the sound doesn't depend on anyone listening to the clip.
void MalletAnimationComponent::PlaySpawnSound() const { AudioManager::Play(GameplayAudioClipEnum::BoosterSpawn); }

void MalletAnimationComponent::ClearAnimationActions() {
  PowerUpRelay::ClearAnimationActions();
  triggerTouchEvent = triggerReleaseEvent = nullptr;
}
