#pragma once

#include "engine/math/Vec.h"

struct Hit;
struct Touch;

// The second half of a double tap is for what its first half was for. A widget that has come under the finger since,
// such as a window's button or a menu, is not pressed by it; nobody can have seen it and decided so quickly.
namespace LastTap {

// Whether a finger that comes down there now is such a second half.
bool ShouldIgnorePress(const Hit& hit, Vec2 screenPoint);

void NotePress(const Touch& touch);
void NoteLift(const Touch& touch);

}  // namespace LastTap
