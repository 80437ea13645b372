#pragma once

#include <string>
#include <vector>

// Functions for all tweens together, which App and the tests use. Game code only needs Tween.h.
namespace Tweens {

// Advances all tweens. App calls this once a frame.
void Advance();
// Returns the names of the targets that a tween is still moving. Leaves out endless loops, delayed calls, and tweens
// that stand still because they are paused or the time scale is 0.
std::vector<std::string> Unsettled();

}  // namespace Tweens
