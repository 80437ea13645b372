#pragma once

#include "engine/math/Vec.h"

class Game;

// With MANOR_MONTH_HASTY=1 the player never waits. Without it, PressAgain and Interrupts do nothing.
namespace Haste {

bool IsHasty();
// Taps at once at the same point, and again a moment later, when the next screen may be opening.
void PressAgain(Game& game, Vec2 point);
// Sometimes presses the back key too early, or leaves the game for a while. Returns true if it has done so.
bool Interrupts(Game& game);
// Returns a random number of seconds, up to `most`.
double Moment(double most);

}  // namespace Haste
