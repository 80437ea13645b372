#pragma once

#include <functional>
#include <string>
#include <vector>

// All routines together, for App and for reports. Game code needs Routine.h only.
namespace Routines {

struct Waiting {
  // "Board::Settle"; of nested routines the innermost.
  std::string function;
  // The name of the object or service that runs it.
  std::string host;
  // "Until", "Seconds", "Tween" ...
  std::string wait;
  // Unscaled seconds since this wait began.
  double age = 0;
};

// The longest wait first.
std::vector<Waiting> AllWaiting();

// Runs `call` ahead of the next pass of the routines. Safe in destructors; without an App the call is dropped.
void CallSoon(std::function<void()> call);

void ResumeDue();
void ResumeAtEndOfFrame();
// Ends them all and resumes none.
void StopAll();

}  // namespace Routines
