#pragma once

#include "engine/math/Vec.h"
#include "game/board/powerups/relays/PowerUpRelay.h"

// The events that the clips of all blasts share.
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

// The bomb's blast, and the tool's.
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

// The blast of two bombs.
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
  // With a strength of its own.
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

// The second wave of two bombs, with numbers of its own.
class BombAndBombShakeAwayAnimationComponent final : public Component, public ShakeSettings {
 public:
  static void Describe(Description<BombAndBombShakeAwayAnimationComponent>& type);

  void RegisterStartWaveAwayEvent(WaveAction action) { startWaveAwayEvent = std::move(action); }
  void OnStartWaveAway() { RelayWave(startWaveAwayEvent); }
  // Unless the relay beside it has heard the same event.
  void PlayMergeSound() const;
  void OnEnabled() override { startWaveAwayEvent = nullptr; }

 private:
  WaveAction startWaveAwayEvent;
};
