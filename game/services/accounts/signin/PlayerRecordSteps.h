#pragma once

#include <optional>
#include <string>

#include "engine/time/Promise.h"

// The steps of a sign-in, and of deleting a player, that change the player's public record.
namespace PlayerRecordSteps {

// Updates the public record of the signed-in player in the cloud. If this device hasn't loaded that player's record,
// loads it first, or creates it.
Promise<bool> LoadOrUpdate();
Promise<bool> Delete(const std::string& id);
// Copies the stored "IsSelectFBPhoto" into the loaded public record.
void TakePhotoChoice();
// Returns the player's id at the social network; `id` is the one in this game. Null if the player is not loaded.
std::optional<std::string> SocialIdOf(const std::string& id);
// The unique id that developers have set for their builds; may be empty.
std::string DevelopersUserId();

}  // namespace PlayerRecordSteps
