#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Animator;

// Plays the states of the Animator on the same object, and calls back when a state has ended. For this, the state's
// clip must raise the event OnAnimationCompleteWithName at its end. If another state begins earlier, the callback runs
// before it.
class MansionAnimationControl final : public Component {
 public:
  static void Describe(Description<MansionAnimationControl>& type);

  void Play(std::string_view name, Callback<> callback = {});
  // Calls back when the running state ends, after the callbacks that are waiting already. Calls back at once if no
  // state is running.
  void Join(Callback<> callback);
  void SafeCallback();
  bool IsIn(std::string_view state) const;

  void OnAnimationCompleteWithName(std::string_view /*name*/) { SafeCallback(); }
  void setobjectOn();
  void setobjectOff();

 private:
  Animator& animator() const;

  std::string _activeAnimation;
  Callback<> _callback;
};

struct MansionAnimationFinishTuple {
  int id = 0;
  int priority = 0;
  Callback<> finishCallback;
};
