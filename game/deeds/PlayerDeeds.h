#pragma once

#include "engine/cloud/Deed.h"

// Deeds about other players' profiles, the jackpot and letters.
namespace PlayerDeeds {

// Notes that the player has looked at this profile.
DeedCall RecordProfileView(const std::string& player);
// Shows the player to everybody as the last winner of the jackpot, with name and picture.
DeedCall RecordJackpotWin();
// Claims what a letter to the player contains. The answer has the "letter". Refused as "gone" if there is no such
// letter for the player, or as "claimed". For `tryName` see FieldOfTry.
DeedCall ClaimLetter(const std::string& letter, const std::string& tryName = {});

// The answer to a claim can be lost. The device must then find out whether the claim was stored, before it pays. So it
// gives each try a name of digits and hyphens, and the deed stores that name in the player's notes. Returns the name of
// the field there.
std::string FieldOfTry(std::string_view tryName);
// Stores the name of the try. Every deed with a `tryName` calls this.
void NoteTry(Deed& deed);

}  // namespace PlayerDeeds
