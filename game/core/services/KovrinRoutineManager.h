#pragma once

#include <functional>

#include "game/core/services/SingletonBaseComponent.h"

// Delayed and repeated calls for objects that aren't components. All times are game time. If the owner of `callback` is
// destroyed, the condition isn't checked any more.
class KovrinRoutineManager final : public SingletonBaseComponent<KovrinRoutineManager> {
 public:
  void wait(float duration, Callback<> callback);
  // Waits WHILE the condition is true, then calls `callback`. If the condition is false now, calls it at once.
  void waitFor(std::function<bool()> condition, Callback<> callback);
  // Calls `callback` now and then again after each `period`, while the condition is true. Calls `endCallback` at the
  // end.
  void repeatFor(std::function<bool()> condition, float period, Callback<> callback, Callback<> endCallback = {});
};
