#pragma once

#include <span>

#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/pieces/DropCandyItemContainerShakeParam.h"

class Particles;

using WaveAction = Callback<const DropCandyItemContainerShakeParam&>;

// The base of the components that turn the events in the clips of effects and tools into callbacks. Forgets the
// callbacks when its object returns to the pool. Otherwise they would keep the effect and its square locks alive.
class PowerUpRelay : public BaseAnimationComponent {
 public:
  static void Describe(Description<PowerUpRelay>& type);

  void PlayMergeSound() const;
  virtual void ShakeCamera() const;
  // Does nothing: clips may raise this event, but the board shows no ripple.
  void PlayRippleEffect() const {}
  void OnUseEnded() override { ClearAnimationActions(); }

 protected:
  static void SetEmission(std::span<const Ref<Particles>> emitters, bool on);
};

// How the wave of an effect moves the pieces. DropCandyItemContainerShakeParam explains the numbers.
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
