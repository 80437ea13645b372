#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Hands the events of a clip on to whatever the template or code has wired.
class AnimationEventCallback final : public Component {
 public:
  static void Describe(Description<AnimationEventCallback>& type);

  void OnAnimationCallbackOne() { animationCallbackOne.Raise(); }
  void OnAnimationCallbackTwo() { animationCallbackTwo.Raise(); }
  void OnAnimationCallbackThree() { animationCallbackThree.Raise(); }

  Calls<> animationCallbackOne;
  Calls<> animationCallbackTwo;
  Calls<> animationCallbackThree;
};
