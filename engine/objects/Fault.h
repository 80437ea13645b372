#pragma once

#include <string>
#include <string_view>
#include <vector>

// A mistake of ours: an unknown field, a missing template, an exception. It fails a test; in play it costs only
// the thing itself. Main thread only.
namespace Fault {

// Logs the text, unless the same one has been reported before.
void Report(std::string text);

const std::vector<std::string>& All();
// Hands the faults over and forgets them, for a test that provokes some.
std::vector<std::string> Take();

// For use in a catch block.
void ReportException(std::string_view place, std::string_view step);

// Calls game code: an exception ends that call and becomes a fault. False when it threw.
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
