#pragma once

#include <string>

namespace ProfilePictureLinkProvider {

// The address of a player's photo; empty for one who has chosen an avatar or is not known.
std::string GetProfilePictureLink(const std::string& userID);

}  // namespace ProfilePictureLinkProvider
