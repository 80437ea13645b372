#pragma once

#include "engine/cloud/Deed.h"

// What a player does to other players' records, and to what all see or share.
namespace PlayerDeeds {

// He has looked at that player's profile.
DeedCall Visit(const std::string& player);
// Writes him down as the last to win the jackpot, with his name and picture, where all see it.
DeedCall WinJackpot();
// Takes what a letter to him brings. Refused as "claimed" or "gone"; tells the "letter".
DeedCall ClaimLetter(const std::string& letter, const std::string& tryName = {});

// Whose answer may be lost pays only for what went through. So each try of his has a name, of digits and hyphens, and
// the deed leaves it in his notes under that field.
std::string FieldOfTry(std::string_view tryName);
// A part of such deeds.
void NoteTry(Deed& deed);

}  // namespace PlayerDeeds
