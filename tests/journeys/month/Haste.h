#pragma once

#include "engine/math/Vec.h"

class Game;

// With MANOR_MONTH_HASTY=1 the player waits for nothing. Without it nothing here does anything.
namespace Haste {

bool IsHasty();
// Once more at once, and again during what follows.
void PressAgain(Game& game, Vec2 point);
// Now and then he goes back before he has seen what a screen shows, or leaves the game for a while.
bool Interrupts(Game& game);
// For so many seconds he waits at most.
double Moment(double most);

}  // namespace Haste
