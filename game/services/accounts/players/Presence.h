#pragma once

#include "engine/time/Routine.h"

struct LBUserDetail;

// Who is online. It goes by the players' records alone, so that all see the same.
namespace Presence {

// Whoever was heard of in the last minutes.
bool IsOnline(const LBUserDetail& player);
// While the signed-in player is here, his record says so from time to time.
Routine ReportOnline();

}  // namespace Presence
