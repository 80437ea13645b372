#pragma once

#include <string>

#include "engine/time/Routine.h"

// The gifts that a player gives to the team after buying a pass. Without a team or a network they cannot be sent yet.
// So they are stored, and sent as soon as possible.
namespace OwedTeamGifts {

// Adds a gift. `gift` is its text in the chat, without the players who have claimed it: "Coin/250/".
void Add(const std::string& gift);
// Sends the stored gifts one after the other. Waits for a team and the network, and ends when no gift is left.
Routine GiveAll();

}  // namespace OwedTeamGifts
