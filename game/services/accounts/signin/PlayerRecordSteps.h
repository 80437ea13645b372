#pragma once

#include <optional>
#include <string>

#include "engine/time/Promise.h"

// What signing in and the deletion of data do to the player's record, as steps that can be awaited.
namespace PlayerRecordSteps {

// Brings the record of "Login_UserID" up to date; first loads or creates it, when another one or none is held.
Promise<bool> LoadOrUpdate();
// Adds to it what was won without a network, or after a sleep; before that the device takes what another one has
// gathered meanwhile.
void SyncRecord();
Promise<bool> Delete(const std::string& id);
// The held record takes the stored "IsSelectFBPhoto".
void TakePhotoChoice();
// None until players and teams are loaded, and for a player who is not among them.
std::optional<std::string> SocialIdOf(const std::string& id);
// What developers have chosen as their unique id; may be empty.
std::string DevelopersUserId();

}  // namespace PlayerRecordSteps
