#pragma once

#include <functional>

// Runs work on other threads, and its results on the main thread. Work on other threads must not use Tracked, Ref, Log
// or PerApp.
namespace Workers {

// Runs `work` on a worker thread, then `done` on the main thread, at the start of a frame. Without worker threads,
// `work` runs inside this call. `done` never leaves the main thread.
//
// `queue` is any pointer, such as `this`. Jobs with the same `queue` run one at a time, in the order of the calls.
// While they wait for their turn, they don't occupy a worker.
void Run(std::function<void()> work, std::function<void()> done = {}, const void* queue = nullptr);

// Runs `answer` at the start of the next frame. With a `delay`, it runs in the first frame that begins at least so many
// seconds later, by Clock::SinceStart. Functions that are due together keep their order. Main thread only.
void RunLater(std::function<void()> answer, double delay = 0);

bool AreThreaded();
// Whether any work or answer is still to come.
bool IsBusy();

void DeliverAnswers();
// Waits for the jobs that are running. Drops all other jobs, and all answers.
void Stop();

}  // namespace Workers
