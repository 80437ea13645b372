#pragma once

#include <functional>

// Work beside the main thread, and the way back. Workers touch no Tracked, no Ref, no log and no PerApp state.
namespace Workers {

// Runs `work` on a worker, then `done` in the first pass of a frame. Without workers `work` runs inside the call.
// `done` is made, run and destroyed on the main thread only. Jobs of the same line, if they name one, run one at a time
// in the order given; those that wait for their turn hold up no worker.
void Run(std::function<void()> work, std::function<void()> done = {}, const void* line = nullptr);

// Runs `answer` in the first pass of the next frame, or of the first one that is `delay` seconds later on
// Clock::SinceStart. Answers that are due together keep their order. Main thread only.
void RunLater(std::function<void()> answer, double delay = 0);

bool AreThreaded();
// Whether work or answers are under way.
bool IsBusy();

void DeliverAnswers();
// Waits for the work that is running; the rest, and all answers, are dropped.
void Stop();

}  // namespace Workers
