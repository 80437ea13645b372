#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Lets an animation clip call functions of other components. The clip calls one of the three functions, which raises
// the event with the same number. Templates or code connect the other components to these events.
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
