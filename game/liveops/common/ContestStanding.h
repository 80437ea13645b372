#pragma once

#include <string_view>

#include "game/liveops/framework/register/LiveEvents.h"

// The period of a contest's stored group and whether its player has claimed, for LiveEvent::standing; his points
// follow.
LiveEvent::Standing ContestStanding(const EventEntries& stored, std::string_view schedule, std::string_view groupKey,
                                    int points);
