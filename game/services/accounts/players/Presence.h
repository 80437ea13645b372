#pragma once

#include "engine/time/Routine.h"

struct LBUserDetail;

// Tells who is online. Only the players' records decide that, so everybody sees the same.
namespace Presence {

// True if the player's record was updated in the last minutes.
bool IsOnline(const LBUserDetail& player);
// True if the player's record was updated so recently that ReportOnline has nothing to do yet. Usually the game updates
// it often enough anyway, for example after each level.
bool HasReported(const LBUserDetail& player);
// Runs as long as the game. Updates the signed-in player's record every few minutes, so that others see the player
// online.
Routine ReportOnline();

}  // namespace Presence
