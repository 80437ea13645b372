#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Turns the event at the end of a clip into a callback, which it keeps when it is enabled again.
class AnimationCompleteComponent : public Component {
 public:
  static void Describe(Description<AnimationCompleteComponent>& type);

  void RegisterAnimationCompleteEvent(Callback<> callback) { animationCompleteEvent = std::move(callback); }
  // Afterwards the component's routines stop.
  void OnAnimationComplete();
  virtual void ClearEvents() { animationCompleteEvent = nullptr; }

 private:
  Callback<> animationCompleteEvent;
};
