#pragma once

#include "engine/objects/Callback.h"
#include "game/services/accounts/records/LBUserDetail.h"

// Copies values between the signed-in player's public record and this device's local store.
namespace CurrentUserDataManager {

// Copies this device's values to the record of CurrentUser. Calls `IsRequire` before it returns, with true if the
// record has changed.
void IsUpdateRequireWithLocalDB(const Callback<bool>& IsRequire);
// Call this after a sign-in, when the record has just been read. Copies this device's level and profile to it, and
// resets the points of contests that are over.
UserPtr GetLocalUpdatedUser(UserPtr user, int reachlevel, const std::string& UserName);
// Call this after a sign-in. Stores on this device what other devices have written to the record of CurrentUser.
void SetCurrentUserIntegerKeysOnLocal();
// Call this when another device may have written the record of CurrentUser. Stores the new values on this device, which
// would otherwise soon overwrite them. Returns true if there were any.
bool TakeFromOtherDevice();
// Makes the photo at `address` the player's picture. It belongs to the account with which the player has just signed
// in. Players who have chosen another picture before keep that one.
void UseAccountPhoto(const std::string& address);
// Merges what players choose in their profile, such as the name and the picture. `user` is a record that was just read.
// Afterwards it and this device both have the latest choices.
void MergeProfile(LBUserDetail& user);
// Returns keys and texts for the local store. Store them when `user` has been written to the database. They remember
// its name and profile, so that a later choice on this device is recognised as new.
std::vector<std::pair<std::string, std::string>> ToldBy(const LBUserDetail& user);
void SetGreaterIntKey(int ServerValue, std::string_view LocalKeyName);
void DeleteCurrentUsersEventData();
void DeleteCurrentUsersLoginCredentials();

}  // namespace CurrentUserDataManager
