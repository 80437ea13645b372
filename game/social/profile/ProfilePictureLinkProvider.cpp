#include "game/social/profile/ProfilePictureLinkProvider.h"

#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/profile/ProfilePictureController.h"

std::string ProfilePictureLinkProvider::GetProfilePictureLink(const std::string& userID) {
  if (userID.empty()) return {};
  if (userID == CurrentUser::User()->ID) return ProfilePictureController::PhotoOf(*CurrentUser::User());
  const UserPtr user = AllUsers::isUsersLoaded() ? AllUsers::GetUserDetail(userID) : nullptr;
  return user ? ProfilePictureController::PhotoOf(*user) : "";
}
