#pragma once

#include "game/core/items/AllEvents.h"

// Whether an event has a reward waiting. An event that the game lacks has none.
namespace RewardClaimManger {

bool IsClaimAvailable(AllEvents eventName);

}  // namespace RewardClaimManger
