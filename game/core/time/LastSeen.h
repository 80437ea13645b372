#pragma once

#include "engine/time/DateTime.h"

// When the player was last there, on whichever of his devices. It tells whether he comes day after day: the game's days
// begin at the same moment everywhere, so that who plays each evening may pass over one of them.
namespace LastSeen {

inline constexpr char Key[] = "LastSeenMoment";

void Note();
// Year 1 for a save that has none yet.
DateTime Stored();
// Whether neither the game's calendar nor his own has a day between then and now. The game's last day began for him at
// `lastLook`.
bool WasInARow(DateTime lastLook, DateTime lastSeen);

}  // namespace LastSeen
