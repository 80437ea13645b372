#pragma once

#include "engine/math/Vec.h"

struct Hit;
struct Touch;

// Protects the player from double taps. If the first tap opens a window, the second one must not press a button that
// has just appeared under the finger: nobody can see a button and decide so quickly.
namespace LastTap {

// True if the finger that comes down at this point is the second half of a double tap, and the widget in `hit` wasn't
// there during the first half.
bool ShouldIgnorePress(const Hit& hit, Vec2 screenPoint);

void NotePress(const Touch& touch);
void NoteLift(const Touch& touch);

}  // namespace LastTap
