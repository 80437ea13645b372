#pragma once

#include "game/shell/widgets/StartAnimationChain.h"

// Base class for an animation that can play when the main scene opens.
class BaseMainSceneStartAnimation : public StartAnimation {};

// Plays the animations that the main scene's template lists in `MainSceneStartAnimations`.
class MainSceneStartAnimationPlayerSystem final : public StartAnimationChain {
 public:
  static inline Ref<MainSceneStartAnimationPlayerSystem> instance;

  static void Describe(Description<MainSceneStartAnimationPlayerSystem>& type);

  void OnPlayMainSceneStartAnimationSystem(Callback<> whenAllOver) {
    Play(MainSceneStartAnimations, std::move(whenAllOver));
  }
  bool CanPlayAnimations() const { return WantsToPlay(MainSceneStartAnimations); }
  void OnCreated() override;

  Animations MainSceneStartAnimations;
};
