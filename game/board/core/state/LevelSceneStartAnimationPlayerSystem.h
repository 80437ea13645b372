#pragma once

#include "game/shell/widgets/StartAnimationChain.h"

// Something that the level scene may play when it opens.
class BaseLevelSceneStartAnimation : public StartAnimation {};

// Field: levelSceneStartAnimations.
class LevelSceneStartAnimationPlayerSystem final : public StartAnimationChain {
 public:
  // The first one made.
  static inline Ref<LevelSceneStartAnimationPlayerSystem> instance;

  static void Describe(Description<LevelSceneStartAnimationPlayerSystem>& type);

  void OnPlayLevelSceneStartAnimationSystem(Callback<> whenAllOver) {
    Play(levelSceneStartAnimations, std::move(whenAllOver));
  }
  bool CanPlayAnimations() const { return WantsToPlay(levelSceneStartAnimations); }
  void OnCreated() override;

  Animations levelSceneStartAnimations;
};
