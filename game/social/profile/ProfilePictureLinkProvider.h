#pragma once

#include <string>

namespace ProfilePictureLinkProvider {

// Returns the address of a player's photo. Empty if the player has chosen an avatar, or isn't known on this device.
std::string GetProfilePictureLink(const std::string& userID);

}  // namespace ProfilePictureLinkProvider
