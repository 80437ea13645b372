#pragma once

#include <functional>

#include "engine/objects/Ref.h"
#include "game/core/items/AllEvents.h"

// Whether an event has a reward waiting. An event that the game lacks has none.
namespace RewardClaimManger {

bool IsClaimAvailable(AllEvents eventName);
// For an event with a controller of its own: it answers for as long as the owner lives.
void Answer(AllEvents eventName, Ref<Tracked> owner, std::function<bool()> hasClaim);

}  // namespace RewardClaimManger
