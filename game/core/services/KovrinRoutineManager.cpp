/*
 * Wraps delays, waits and repetitions in routines that this component runs, so the callers need no
 * routine of their own.
 */
#include "game/core/services/KovrinRoutineManager.h"

#include "engine/time/Routine.h"

REGISTER(KovrinRoutineManager);

namespace {

// How often waitFor checks its condition. The callback can therefore come about 0.2 seconds after
// the condition has turned false.
constexpr float kPollSeconds = 0.2f;

Routine CallAfter(float duration, Callback<> callback) {
  co_await Seconds(duration);
  callback();
}

Routine CallWhenOver(std::function<bool()> condition, Callback<> callback) {
  while (callback && condition()) co_await Seconds(kPollSeconds);
  callback();
}

Routine Repeat(std::function<bool()> condition, float period, Callback<> callback, Callback<> endCallback) {
  // The condition is checked before each call. If it is false from the start, only endCallback
  // runs.
  while (callback && condition()) {
    callback();
    co_await Seconds(period);
  }
  endCallback();
}

}  // namespace

void KovrinRoutineManager::wait(float duration, Callback<> callback) { Run(CallAfter(duration, std::move(callback))); }

void KovrinRoutineManager::waitFor(std::function<bool()> condition, Callback<> callback) {
  Run(CallWhenOver(std::move(condition), std::move(callback)));
}

void KovrinRoutineManager::repeatFor(std::function<bool()> condition, float period, Callback<> callback,
                                     Callback<> endCallback) {
  Run(Repeat(std::move(condition), period, std::move(callback), std::move(endCallback)));
}
