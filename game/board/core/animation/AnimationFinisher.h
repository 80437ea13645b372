#pragma once

#include <optional>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Lock.h"

// Makes sure that everything that belongs to the end of an animation happens exactly once, whether the animation plays
// to its end or is cut short by the next one. This covers callbacks, and the key that keeps the board busy.
//
//   finisher.Begin({.key = master->Hold(Object(), "Destroy"), .nearEnd = nearEnd, .onComplete = onComplete});
//   relay->RegisterStartFallAction({this, [this] { finisher.NearEnd(); }});
//   relay->RegisterAnimationCompleteAction({this, [this] { finisher.Finish(); }});
//
// Make it a member of the animated component, and call Forget in OnUseEnded. Any callback may return the object to the
// pool or begin the next animation.
class AnimationFinisher {
 public:
  // The steps at the end of an animation, in the order in which Finish runs them.
  struct EndSteps {
    Callback<> nearEnd{};
    Callback<> startFall{};
    Lock key{};
    // Puts the object into the state that it has after the animation. Example: moves a falling piece to the middle of
    // its square.
    Callback<> tidy{};
    Callback<> onComplete{};
  };

  // Starts to keep track of an animation. If the previous one still runs, finishes it first.
  void Begin(EndSteps steps);
  bool IsRunning() const { return pending.has_value(); }

  // NearEnd, StartFall and ReleaseKey each run one step early, before the animation ends.
  void NearEnd() { RunStep(&EndSteps::nearEnd); }
  void StartFall() { RunStep(&EndSteps::startFall); }
  void ReleaseKey();
  // Runs all remaining steps. If a callback begins another animation, that one is finished too.
  void Interrupt();
  // Runs all remaining steps of this animation.
  void Finish();
  // Calls `step`, one of the functions above, after `seconds` of game time. Does nothing if the animation has ended by
  // then. `host` is the component that has this finisher as a member.
  void After(Owner host, float seconds, void (AnimationFinisher::*step)());
  // Ends the animation without its callbacks, and releases its key.
  void Forget();

 private:
  void RunStep(Callback<> EndSteps::* step);

  std::optional<EndSteps> pending;
  std::vector<Tween> timers;
};

// Returns a callback that calls `last` when it has been called `count` times. If `count` is 0, `last` runs at once.
Callback<> AfterAll(int count, Callback<> last);
