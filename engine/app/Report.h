#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"

// Describes what the game is doing right now. This is shown by the driver's command `look`, and when a test has waited
// in vain.
namespace Report {

struct Line {
  std::string heading;
  std::string text;
};

// These two add a line to the report: the first for as long as the owner lives, the second for as long as the App runs.
// While `text` returns an empty text, the report leaves the line out.
void Add(Owner owner, std::string heading, std::function<std::string()> text);
void Add(std::string heading, std::function<std::string()> text);

// Returns the scenes, the lines from Add, the held locks, the longest waits and the last log line.
std::vector<Line> Lines();
// Returns the held locks, or "none". For example, the lock "8812 AnimateTo3,4" in the set "animations":
//   animations: "8812 AnimateTo3,4" by Container 57, 38.9 s
std::string HeldLocks();
// Returns a duration as text, such as "38.9 s".
std::string Seconds(double seconds);

}  // namespace Report
