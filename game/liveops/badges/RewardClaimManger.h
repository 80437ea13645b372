#pragma once

#include "game/core/items/AllEvents.h"

namespace RewardClaimManger {

// Whether the player can claim something in this event. False if the game has no such event.
bool IsClaimAvailable(AllEvents eventName);

}  // namespace RewardClaimManger
