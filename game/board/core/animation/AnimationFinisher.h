#pragma once

#include <optional>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Lock.h"

// How every animated object of the board finishes. It holds what the one running animation still owes, and pays each
// debt exactly once, whether the animation plays to its end or is cut short by the next.
//
//   finisher.Begin({.key = master->Hold(Object(), "Destroy"), .nearEnd = nearEnd, .onComplete = onComplete});
//   relay->RegisterStartFallAction({this, [this] { finisher.NearEnd(); }});
//   relay->RegisterAnimationCompleteAction({this, [this] { finisher.Finish(); }});
//
// Make it a member of the animated component, and call Forget in OnUseEnded. Any callback may give the object back to
// the pool or begin the next animation.
class AnimationFinisher {
 public:
  // In the order in which Finish settles them.
  struct EndSteps {
    Callback<> nearEnd{};
    Callback<> startFall{};
    Lock key{};
    // Puts the object into the state in which the animation leaves it.
    Callback<> tidy{};
    Callback<> onComplete{};
  };

  // Finishes the one before.
  void Begin(EndSteps steps);
  bool IsRunning() const { return pending.has_value(); }

  // NearEnd, StartFall and ReleaseKey each settle one debt ahead of the end.
  void NearEnd() { RunStep(&EndSteps::nearEnd); }
  void StartFall() { RunStep(&EndSteps::startFall); }
  void ReleaseKey();
  // Settles all that is left, also of an animation that one of the callbacks begins.
  void Interrupt();
  // Settles all that is left.
  void Finish();
  // One of these steps after so much game time, unless the animation has ended by then. `host` has this member.
  void After(Owner host, float seconds, void (AnimationFinisher::*step)());
  // Ends it without a callback.
  void Forget();

 private:
  void RunStep(Callback<> EndSteps::* step);

  std::optional<EndSteps> pending;
  std::vector<Tween> timers;
};

// A callback that passes its `count`-th call on to `last`. With a count of 0, `last` runs at once.
Callback<> AfterAll(int count, Callback<> last);
