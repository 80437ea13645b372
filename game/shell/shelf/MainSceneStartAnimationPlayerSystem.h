#pragma once

#include "game/shell/widgets/StartAnimationChain.h"

// Something that the main scene may play when it opens.
class BaseMainSceneStartAnimation : public StartAnimation {};

// Field: MainSceneStartAnimations.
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
