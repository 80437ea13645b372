#pragma once

#include <utility>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Something that a scene may play when it opens.
class StartAnimation : public Component {
 public:
  // Whether it wants to play now.
  virtual bool CheckForAnimationPlay() = 0;
  // An override calls this one, starts its motion, and calls OnAnimationOver at the end.
  virtual void OnPlayAnimation(Callback<> whenOver) { actionToCallOnAnimationOver = std::move(whenOver); }
  virtual void OnAnimationOver() { std::exchange(actionToCallOnAnimationOver, {})(); }

 private:
  Callback<> actionToCallOnAnimationOver;
};

// Plays animations one after another, up to the first that declines.
class StartAnimationChain : public Component {
 public:
  using Animations = std::vector<Ref<StartAnimation>>;

  void PlayNextAnimation();
  void OnAllAnimationsOver() { std::exchange(actionToCallOnAllAnimationsOver, {})(); }

 protected:
  // Asks all of them, also those behind one that declines.
  static bool WantsToPlay(const Animations& animations);
  void Play(Animations animations, Callback<> whenAllOver);

 private:
  Animations playing;
  // Of the one that plays; -1 before the first.
  int index = -1;
  Callback<> actionToCallOnAllAnimationsOver;
};
