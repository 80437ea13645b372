#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Base class of relays: components that turn a clip's events into callbacks. A relay forgets its callbacks whenever it
// is enabled.
class BaseAnimationComponent : public Component {
 public:
  static void Describe(Description<BaseAnimationComponent>& type);

  void RegisterAnimationCompleteAction(Callback<> action) { animationCompleteAction = std::move(action); }
  // The event at the end of a clip. Runs the callback, then stops the component's routines.
  void OnAnimationComplete();
  virtual void ClearAnimationActions() { animationCompleteAction = nullptr; }
  void OnEnabled() override { ClearAnimationActions(); }

 protected:
  // Takes the callback by value, because the callback may replace the member in which it is stored.
  static void Relay(Callback<> action) { action(); }

  Callback<> animationCompleteAction;
};
