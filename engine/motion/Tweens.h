#pragma once

#include <string>
#include <vector>

// All tweens together, for App and for reports. Game code needs Tween.h only.
namespace Tweens {

// The pass of a frame.
void Advance();
// The names of the targets on which something moves that is going to end; endless loops, delayed calls and what is
// paused or stands with the time scale do not count.
std::vector<std::string> Unsettled();

}  // namespace Tweens
