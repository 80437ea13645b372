#pragma once

#include "engine/math/Vec.h"
#include "game/board/powerups/relays/PowerUpRelay.h"

// Turns the events that the clips of all blasts have in common into callbacks.
class BlastRelay : public PowerUpRelay, public ShakeSettings {
 public:
  static void Describe(Description<BlastRelay>& type);

  void RegisterStartSelfSquareShineEvent(Callback<> action) { startSelfSquareShineEvent = std::move(action); }
  void RegisterFirstDestroyPhaseEvent(Callback<> action) { firstDestroyPhaseEvent = std::move(action); }
  void RegisterSecondDestroyPhaseEvent(Callback<> action) { secondDestroyPhaseEvent = std::move(action); }
  void RegisterStartFallEvent(Callback<> action) { startFallEvent = std::move(action); }
  void OnStartSelfSquareShine() { Relay(startSelfSquareShineEvent); }
  void OnFirstDestroyPhase() { Relay(firstDestroyPhaseEvent); }
  void OnSecondDestroyPhase() { Relay(secondDestroyPhaseEvent); }
  void OnStartFall() { Relay(startFallEvent); }
  void ClearAnimationActions() override;

 private:
  Callback<> startSelfSquareShineEvent;
  Callback<> firstDestroyPhaseEvent;
  Callback<> secondDestroyPhaseEvent;
  Callback<> startFallEvent;
};

// Turns the events in the blast of one bomb, or of the bomb tool, into callbacks.
class BombAnimationComponent final : public BlastRelay {
 public:
  static void Describe(Description<BombAnimationComponent>& type);

  void RegisterStartWaveEvent(WaveAction action) { startWaveEvent = std::move(action); }
  void RegisterThirdPhaseEvent(Callback<> action) { thirdPhaseEvent = std::move(action); }
  void OnStartWave() { RelayWave(startWaveEvent); }
  void OnThirdPhase() { Relay(thirdPhaseEvent); }
  void PlayBombBlastAnimation() const;
  void ClearAnimationActions() override;

 private:
  WaveAction startWaveEvent;
  Callback<> thirdPhaseEvent;
};

// Turns the events in the blast of two bombs together into callbacks.
class BombAndBombAnimationComponent final : public BlastRelay {
 public:
  static void Describe(Description<BombAndBombAnimationComponent>& type);

  void RegisterStartWaveCloseEvent(WaveAction action) { startWaveCloseEvent = std::move(action); }
  void RegisterThirdDestroyPhaseEvent(Callback<> action) { thirdDestroyPhaseEvent = std::move(action); }
  void RegisterFourthDestroyPhaseEvent(Callback<> action) { fourthDestroyPhaseEvent = std::move(action); }
  void RegisterFifthShakePhaseEvent(Callback<> action) { fifthShakePhaseEvent = std::move(action); }
  void OnStartWaveClose() { RelayWave(startWaveCloseEvent); }
  void OnThirdDestroyPhase() { Relay(thirdDestroyPhaseEvent); }
  void OnFourthDestroyPhase() { Relay(fourthDestroyPhaseEvent); }
  void OnFifthShakePhase() { Relay(fifthShakePhaseEvent); }
  // Shakes the camera as the three fields below say.
  void ShakeCamera() const override;
  void ClearAnimationActions() override;

  float CameraShakeDuration = 0.25f;
  Vec3 CameraShakeStrength;
  int CameraShakeVibrato = 30;

 private:
  WaveAction startWaveCloseEvent;
  Callback<> thirdDestroyPhaseEvent;
  Callback<> fourthDestroyPhaseEvent;
  Callback<> fifthShakePhaseEvent;
};

// The second wave of two bombs, which pushes the pieces away. It has its own settings.
class BombAndBombShakeAwayAnimationComponent final : public Component, public ShakeSettings {
 public:
  static void Describe(Description<BombAndBombShakeAwayAnimationComponent>& type);

  void RegisterStartWaveAwayEvent(WaveAction action) { startWaveAwayEvent = std::move(action); }
  void OnStartWaveAway() { RelayWave(startWaveAwayEvent); }
  // Does nothing if the object also has a PowerUpRelay, which plays the sound for the same event.
  void PlayMergeSound() const;
  void OnEnabled() override { startWaveAwayEvent = nullptr; }

 private:
  WaveAction startWaveAwayEvent;
};
