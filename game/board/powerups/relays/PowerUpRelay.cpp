/*
 * Gives the clips of effects and tools their common merge sound and camera shake, and gives
 * derived components a switch for groups of emitters.
 */
#include "game/board/powerups/relays/PowerUpRelay.h"

#include "engine/draw/Particles.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/widgets/CameraShakeController.h"

void PowerUpRelay::Describe(Description<PowerUpRelay>& type) {
  type.Base<BaseAnimationComponent>()
      .Call("PlayMergeSound", &PowerUpRelay::PlayMergeSound)
      .Call("ShakeCamera", &PowerUpRelay::ShakeCamera)
      .Call("PlayRippleEffect", &PowerUpRelay::PlayRippleEffect);
}

void PowerUpRelay::PlayMergeSound() const { AudioManager::Play(GameplayAudioClipEnum::ComboMergeCommonSound); }

void PowerUpRelay::ShakeCamera() const {
  // There may be no shake controller, and then the event is ignored.
  if (CameraShakeController::instance) CameraShakeController::instance->ShakeCamera();
}

void PowerUpRelay::SetEmission(std::span<const Ref<Particles>> emitters, bool on) {
  for (const Ref<Particles>& emitter : emitters) {
    if (!on) {
      emitter->Stop();
    } else if (!emitter->IsEmitting()) {
      // Reached only by an emitter that isn't emitting, so switching on twice doesn't restart it.
      emitter->Play();
    }
  }
}
