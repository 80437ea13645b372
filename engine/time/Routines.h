#pragma once

#include <functional>
#include <string>
#include <vector>

// Functions for all routines together, for App and for reports. Game code needs only Routine.h.
namespace Routines {

struct Waiting {
  // Such as "Board::Settle". If routines are nested, this is the innermost one.
  std::string function;
  // The name of the object or service that runs the routine.
  std::string host;
  // What the routine waits for: "Until", "Seconds", "Tween" ...
  std::string wait;
  // How long this wait has lasted, in unscaled seconds.
  double age = 0;
};

// Returns all routines that are waiting. The one that has waited longest comes first.
std::vector<Waiting> AllWaiting();

// Runs `call` later, just before routines are resumed the next time. Destructors may use this. Without an App the call
// is dropped.
void CallSoon(std::function<void()> call);

void ResumeDue();
void ResumeAtEndOfFrame();
// Ends all routines, and makes sure that the end of one doesn't resume another.
void StopAll();

}  // namespace Routines
