#pragma once

#include <utility>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Base class for an animation that can play when a scene opens.
class StartAnimation : public Component {
 public:
  // Returns true if the animation should play now.
  virtual bool CheckForAnimationPlay() = 0;
  // Plays the animation. An override must call this function first, and OnAnimationOver at the end.
  virtual void OnPlayAnimation(Callback<> whenOver) { actionToCallOnAnimationOver = std::move(whenOver); }
  virtual void OnAnimationOver() { std::exchange(actionToCallOnAnimationOver, {})(); }

 private:
  Callback<> actionToCallOnAnimationOver;
};

// Plays animations one after the other. Stops at the first one that shouldn't play now.
class StartAnimationChain : public Component {
 public:
  using Animations = std::vector<Ref<StartAnimation>>;

  void PlayNextAnimation();
  void OnAllAnimationsOver() { std::exchange(actionToCallOnAllAnimationsOver, {})(); }

 protected:
  // Returns true if any of the animations should play now. That can be one that Play doesn't reach.
  static bool WantsToPlay(const Animations& animations);
  void Play(Animations animations, Callback<> whenAllOver);

 private:
  Animations playing;
  // The index of the animation that is playing, or -1 before the first.
  int index = -1;
  Callback<> actionToCallOnAllAnimationsOver;
};
