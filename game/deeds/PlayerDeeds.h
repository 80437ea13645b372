#pragma once

#include "engine/cloud/Deed.h"

// Deeds about other players' profiles, the jackpot and letters.
namespace PlayerDeeds {

// Adds the player who calls this to the visitors of another player's profile.
DeedCall RecordProfileView(const std::string& player);
// Shows the player to everybody as the last winner of the jackpot, with name and picture.
DeedCall RecordJackpotWin();
// Claims what a letter to the player contains. The answer has the "letter". Refused as "gone" if there is no such
// letter for the player, or as "claimed". For `tryName` see FieldOfTry.
DeedCall ClaimLetter(const std::string& letter, const std::string& tryName = {});

// Returns the name of the field in the player's notes that shows whether a claim was stored. The answer to a claim can
// be lost, and the device must then read this field before it pays. For this, the device gives each attempt a `tryName`
// of digits and hyphens, and the deed stores it in the notes.
std::string FieldOfTry(std::string_view tryName);
// Stores the deed's `tryName` in the player's notes. Every deed with a `tryName` calls this.
void NoteTry(Deed& deed);

}  // namespace PlayerDeeds
