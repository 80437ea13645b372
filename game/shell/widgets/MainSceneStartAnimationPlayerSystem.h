#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Something that the main scene may play when it opens.
class BaseMainSceneStartAnimation : public Component {
 public:
  // Whether it wants to play now.
  virtual bool CheckForAnimationPlay() = 0;
  // An override calls this one, starts its motion, and calls OnAnimationOver at the end.
  virtual void OnPlayAnimation(Callback<> whenOver) { actionToCallOnAnimationOver = std::move(whenOver); }
  virtual void OnAnimationOver() { std::exchange(actionToCallOnAnimationOver, {})(); }

 private:
  Callback<> actionToCallOnAnimationOver;
};

// Plays its animations one after another, up to the first that declines. Field: MainSceneStartAnimations.
class MainSceneStartAnimationPlayerSystem final : public Component {
 public:
  static inline Ref<MainSceneStartAnimationPlayerSystem> instance;

  static void Describe(Description<MainSceneStartAnimationPlayerSystem>& type);

  void OnPlayMainSceneStartAnimationSystem(Callback<> whenAllOver);
  // Asks all of them, also those behind one that declines.
  bool CanPlayAnimations() const;

  void OnCreated() override;

  std::vector<Ref<BaseMainSceneStartAnimation>> MainSceneStartAnimations;

 private:
  void PlayNext();

  int index = -1;
  Callback<> actionToCallOnAllAnimationsOver;
};
