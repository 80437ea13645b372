/*
 * Makes the three events available as fields and the three functions as calls. Both are found by
 * the names given here, so clips and templates that use a name must change along with it.
 */
#include "game/shell/shelf/AnimationEventCallback.h"

REGISTER(AnimationEventCallback);

void AnimationEventCallback::Describe(Description<AnimationEventCallback>& type) {
  type.Field("animationCallbackOne", &AnimationEventCallback::animationCallbackOne)
      .Field("animationCallbackTwo", &AnimationEventCallback::animationCallbackTwo)
      .Field("animationCallbackThree", &AnimationEventCallback::animationCallbackThree)
      .Call("OnAnimationCallbackOne", &AnimationEventCallback::OnAnimationCallbackOne)
      .Call("OnAnimationCallbackTwo", &AnimationEventCallback::OnAnimationCallbackTwo)
      .Call("OnAnimationCallbackThree", &AnimationEventCallback::OnAnimationCallbackThree);
}
