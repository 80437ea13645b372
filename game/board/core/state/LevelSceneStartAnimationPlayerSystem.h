#pragma once

#include "game/shell/widgets/StartAnimationChain.h"

// Something that may play when the level scene opens, such as the daily VIP rewards.
class BaseLevelSceneStartAnimation : public StartAnimation {};

// Plays `levelSceneStartAnimations` one after another. In the running game nothing starts it, only a test does.
class LevelSceneStartAnimationPlayerSystem final : public StartAnimationChain {
 public:
  // The instance that was created first.
  static inline Ref<LevelSceneStartAnimationPlayerSystem> instance;

  static void Describe(Description<LevelSceneStartAnimationPlayerSystem>& type);

  void OnPlayLevelSceneStartAnimationSystem(Callback<> whenAllOver) {
    Play(levelSceneStartAnimations, std::move(whenAllOver));
  }
  bool CanPlayAnimations() const { return WantsToPlay(levelSceneStartAnimations); }
  void OnCreated() override;

  Animations levelSceneStartAnimations;
};
