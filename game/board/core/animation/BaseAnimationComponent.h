#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// The base of the relays that turn the events of a clip into callbacks. A relay forgets them whenever it is enabled.
class BaseAnimationComponent : public Component {
 public:
  static void Describe(Description<BaseAnimationComponent>& type);

  void RegisterAnimationCompleteAction(Callback<> action) { animationCompleteAction = std::move(action); }
  // The event at the end of a clip. Afterwards the component's routines stop.
  void OnAnimationComplete();
  virtual void ClearAnimationActions() { animationCompleteAction = nullptr; }
  void OnEnabled() override { ClearAnimationActions(); }

 protected:
  // Takes a copy, since an action may replace itself.
  static void Relay(Callback<> action) { action(); }

  Callback<> animationCompleteAction;
};
