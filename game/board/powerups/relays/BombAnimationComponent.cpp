/*
 * Makes the blast animations of one and two bombs known to the engine and carries out their
 * sounds, camera shake and clean-up. The Describe methods bind names to methods, so that a clip's
 * event can run the callback that was registered for it. BlastRelay holds the part that the blasts
 * share and is itself not registered. The component for the second wave stands apart from this
 * chain.
 */
#include "game/board/powerups/relays/BombAnimationComponent.h"

#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(BombAnimationComponent);
REGISTER(BombAndBombAnimationComponent);
REGISTER(BombAndBombShakeAwayAnimationComponent);

// The names are plain text, so a renamed method needs its old name here as long as clips use it.
void BlastRelay::Describe(Description<BlastRelay>& type) {
  DescribeShake(type.Base<PowerUpRelay>())
      .Call("OnStartSelfSquareShine", &BlastRelay::OnStartSelfSquareShine)
      .Call("OnFirstDestroyPhase", &BlastRelay::OnFirstDestroyPhase)
      .Call("OnSecondDestroyPhase", &BlastRelay::OnSecondDestroyPhase)
      .Call("OnStartFall", &BlastRelay::OnStartFall);
}

// Each override calls its base first, so one call on any relay drops the callbacks of all levels.
// A callback left behind could run in a later blast with old captures.
void BlastRelay::ClearAnimationActions() {
  PowerUpRelay::ClearAnimationActions();
  startSelfSquareShineEvent = firstDestroyPhaseEvent = secondDestroyPhaseEvent = startFallEvent = nullptr;
}

void BombAnimationComponent::Describe(Description<BombAnimationComponent>& type) {
  type.Base<BlastRelay>()
      .Call("OnStartWave", &BombAnimationComponent::OnStartWave)
      .Call("OnThirdPhase", &BombAnimationComponent::OnThirdPhase)
      .Call("PlayBombBlastAnimation", &BombAnimationComponent::PlayBombBlastAnimation);
}

void BombAnimationComponent::PlayBombBlastAnimation() const { AudioManager::Play(GameplayAudioClipEnum::InGameBomb); }

void BombAnimationComponent::ClearAnimationActions() {
  BlastRelay::ClearAnimationActions();
  startWaveEvent = nullptr;
  thirdPhaseEvent = nullptr;
}

void BombAndBombAnimationComponent::Describe(Description<BombAndBombAnimationComponent>& type) {
  using Self = BombAndBombAnimationComponent;
  // The three shake settings are described as fields, so an object can carry its own values
  // instead of the defaults.
  type.Base<BlastRelay>()
      .Field("CameraShakeDuration", &Self::CameraShakeDuration)
      .Field("CameraShakeStrength", &Self::CameraShakeStrength)
      .Field("CameraShakeVibrato", &Self::CameraShakeVibrato)
      .Call("OnStartWaveClose", &Self::OnStartWaveClose)
      .Call("OnThirdDestroyPhase", &Self::OnThirdDestroyPhase)
      .Call("OnFourthDestroyPhase", &Self::OnFourthDestroyPhase)
      .Call("OnFifthShakePhase", &Self::OnFifthShakePhase);
}

// Completing the tweens affects every tween on the camera object, not just an earlier shake.
void BombAndBombAnimationComponent::ShakeCamera() const {
  GameObject& camera = MyBoardManager::Instance->match3BoardCamera->Object();
  // End a running shake first. A shake ends where it began, so the new one would leave the camera displaced.
  Tween::CompleteAll(camera);
  Tween::Shake(camera, CameraShakeStrength, CameraShakeDuration, CameraShakeVibrato);
}

void BombAndBombAnimationComponent::ClearAnimationActions() {
  BlastRelay::ClearAnimationActions();
  startWaveCloseEvent = nullptr;
  thirdDestroyPhaseEvent = fourthDestroyPhaseEvent = fifthShakePhaseEvent = nullptr;
}

// This class isn't a PowerUpRelay, so ClearAnimationActions doesn't reach it. It drops its
// callback whenever it is enabled, so the callback must be registered after that.
void BombAndBombShakeAwayAnimationComponent::Describe(Description<BombAndBombShakeAwayAnimationComponent>& type) {
  DescribeShake(type)
      .Call("OnStartWaveAway", &BombAndBombShakeAwayAnimationComponent::OnStartWaveAway)
      .Call("PlayMergeSound", &BombAndBombShakeAwayAnimationComponent::PlayMergeSound);
}

void BombAndBombShakeAwayAnimationComponent::PlayMergeSound() const {
  if (!Object().Get<PowerUpRelay>()) AudioManager::Play(GameplayAudioClipEnum::ComboMergeCommonSound);
}
