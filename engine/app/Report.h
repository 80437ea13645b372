#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"

// What the game is doing right now, in words: for a wait that fails and for the driver's `look`.
namespace Report {

struct Line {
  std::string heading;
  std::string text;
};

// Adds a line of the game's own for as long as the owner lives; an empty text leaves the line out.
void Add(Owner owner, std::string heading, std::function<std::string()> text);
void Add(std::string heading, std::function<std::string()> text);

// Scenes, the game's own lines, held locks, the longest waits and the last log line.
std::vector<Line> Lines();
// "animations: "8812 AnimateTo3,4" by Container 57, 38.9 s | ...", or "none".
std::string HeldLocks();
// "38.9 s".
std::string Seconds(double seconds);

}  // namespace Report
