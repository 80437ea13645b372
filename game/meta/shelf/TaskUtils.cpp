/*
 * Polls a condition in a coroutine and reports the outcome through a promise that the caller holds
 * too.
 */
#include "game/meta/shelf/TaskUtils.h"

#include "engine/time/Routine.h"

namespace {

// Returns true once the promise is settled, whether by success or by an exception, and that ends
// the polling loop.
bool AnswerIfDecided(const std::function<bool()>& predicate, const Promise<>& answer) {
  try {
    if (predicate()) answer.Resolve();
  } catch (const std::exception& error) {
    answer.Reject(error.what());
  }
  return !answer.IsPending();
}

// Takes its arguments by value, because the coroutine outlives the call that starts it.
Routine KeepAsking(std::function<bool()> predicate, double pauseSeconds, Promise<> answer) {
  while (!AnswerIfDecided(predicate, answer)) co_await UnscaledSeconds(pauseSeconds);
}

}  // namespace

Promise<> TaskUtils::WaitUntil(std::function<bool()> predicate, int sleep) {
  const Promise<> answer;
  // Dividing by 1000.0 keeps fractions: 250 milliseconds become 0.25 seconds, not 0.
  RunFor(Forever(), KeepAsking(std::move(predicate), sleep / 1000.0, answer));
  return answer;
}
