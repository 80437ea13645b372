#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Animator;

// Beside an Animator: plays a state and answers at its end, which the clip tells by the event
// OnAnimationCompleteWithName. An answer that is still owed is given before the next state begins.
class MansionAnimationControl final : public Component {
 public:
  static void Describe(Description<MansionAnimationControl>& type);

  void Play(std::string_view name, Callback<> callback = {});
  // Answers at the end of the state that is playing, along with whoever waits for it already.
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
