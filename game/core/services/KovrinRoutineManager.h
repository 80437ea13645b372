#pragma once

#include <functional>

#include "game/core/services/SingletonBaseComponent.h"

// Timed callbacks for plain objects, in game time. A condition is no longer asked once the callback's owner has gone.
class KovrinRoutineManager final : public SingletonBaseComponent<KovrinRoutineManager> {
 public:
  void wait(float duration, Callback<> callback);
  // Calls back when the condition STOPS holding; at once when it does not hold now.
  void waitFor(std::function<bool()> condition, Callback<> callback);
  // Calls back now and after every period, for as long as the condition holds.
  void repeatFor(std::function<bool()> condition, float period, Callback<> callback, Callback<> endCallback = {});
};
