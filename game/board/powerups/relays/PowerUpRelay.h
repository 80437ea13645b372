#pragma once

#include <span>

#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/pieces/DropCandyItemContainerShakeParam.h"

class Particles;

using WaveAction = Callback<const DropCandyItemContainerShakeParam&>;

// The base of the relays of effects and tools, with the events that any of their clips may raise. It lets go of its
// actions as soon as it is back in the pool, since they keep the effect and its locks alive.
class PowerUpRelay : public BaseAnimationComponent {
 public:
  static void Describe(Description<PowerUpRelay>& type);

  void PlayMergeSound() const;
  virtual void ShakeCamera() const;
  // The board has no ripple.
  void PlayRippleEffect() const {}
  void OnUseEnded() override { ClearAnimationActions(); }

 protected:
  static void SetEmission(std::span<const Ref<Particles>> emitters, bool on);
};

// How the wave of an effect moves the pieces; DropCandyItemContainerShakeParam explains the numbers.
struct ShakeSettings {
  template <class T>
  static Description<T>& DescribeShake(Description<T>& type) {
    return type.Field("timeDelayParameter", &ShakeSettings::timeDelayParameter)
        .Field("diffParameterA", &ShakeSettings::diffParameterA)
        .Field("diffParameterB", &ShakeSettings::diffParameterB)
        .Field("firstEaseTime", &ShakeSettings::firstEaseTime)
        .Field("firstEaseType", &ShakeSettings::firstEaseType)
        .Field("secondEaseTime", &ShakeSettings::secondEaseTime)
        .Field("secondEaseType", &ShakeSettings::secondEaseType);
  }

  DropCandyItemContainerShakeParam GetContainerShakeAwayParameters() const {
    return {timeDelayParameter, diffParameterA, diffParameterB, firstEaseTime,
            firstEaseType,      secondEaseTime, secondEaseType};
  }
  void RelayWave(WaveAction action) const { action(GetContainerShakeAwayParameters()); }

  float timeDelayParameter = 10;
  float diffParameterA = 2.25f;
  float diffParameterB = 2;
  float firstEaseTime = 0.2f;
  Ease firstEaseType = Ease::OutBack;
  float secondEaseTime = 0.15f;
  Ease secondEaseType = Ease::InSine;
};
