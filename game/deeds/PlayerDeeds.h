#pragma once

#include "engine/cloud/Deed.h"

// What a player does to other players' records, and to what all see or share.
namespace PlayerDeeds {

// He has looked at that player's profile.
DeedCall Visit(const std::string& player);
// Writes him down as the last to win the jackpot, with his name and picture, where all see it.
DeedCall WinJackpot();
// Takes what a letter to him brings. Refused as "claimed" or "gone"; tells the "letter".
DeedCall ClaimLetter(const std::string& letter);

}  // namespace PlayerDeeds
