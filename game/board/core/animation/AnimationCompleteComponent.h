#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Runs a callback at the end of a clip. Unlike BaseAnimationComponent, it keeps the callback when it is enabled again.
class AnimationCompleteComponent : public Component {
 public:
  static void Describe(Description<AnimationCompleteComponent>& type);

  void RegisterAnimationCompleteEvent(Callback<> callback) { animationCompleteEvent = std::move(callback); }
  // The event at the end of the clip. Runs the callback, then stops the component's routines.
  void OnAnimationComplete();
  virtual void ClearEvents() { animationCompleteEvent = nullptr; }

 private:
  Callback<> animationCompleteEvent;
};
