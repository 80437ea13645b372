#pragma once

#include <string>
#include <string_view>
#include <vector>

// A fault is a mistake in our code or content: an unknown field, a missing template, an exception. It makes a test
// fail. For players the game goes on, only without the faulty thing. Use these functions on the main thread only.
namespace Fault {

// Logs the text, unless the same one has been reported before.
void Report(std::string text);

const std::vector<std::string>& All();
// Returns all faults and forgets them, for example in a test that causes some on purpose.
std::vector<std::string> Take();

// Call this in a catch block. Reports the exception as a fault, whose text begins with `place` and `step`.
void ReportException(std::string_view place, std::string_view step);

// Calls game code. If it throws, reports the exception as a fault and returns false.
template <class F>
bool Guard(std::string_view place, std::string_view step, F&& call) {
  try {
    call();
    return true;
  } catch (...) {
    ReportException(place, step);
    return false;
  }
}

}  // namespace Fault
