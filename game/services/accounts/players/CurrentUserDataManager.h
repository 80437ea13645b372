#pragma once

#include "engine/objects/Callback.h"
#include "game/services/accounts/records/LBUserDetail.h"

// Carries values between the current player's record and the device's key-value store.
namespace CurrentUserDataManager {

// The record takes the local values. `IsRequire` hears, inside the call, whether any field has changed.
void IsUpdateRequireWithLocalDB(const Callback<bool>& IsRequire);
// Brings a record that was read at a sign-in up to date with this device.
UserPtr GetLocalUpdatedUser(UserPtr user, int reachlevel, const std::string& UserName);
// The device takes what the record has brought along from other devices.
void SetCurrentUserIntegerKeysOnLocal();
// Of a record that another device may have written meanwhile: what this one would soon write over. Tells whether that
// is news.
bool TakeFromOtherDevice();
// Of the account with which he has just signed in.
void UseAccountPhoto(const std::string& address);
// Of what the player chooses in his profile, a record that has just been read and this device take the latest.
void MergeProfile(LBUserDetail& user);
// The keys and texts by which this device remembers what the record says of the player, once it is written.
std::vector<std::pair<std::string, std::string>> ToldBy(const LBUserDetail& user);
void SetGreaterIntKey(int ServerValue, std::string_view LocalKeyName);
void DeleteCurrentUsersEventData();
void DeleteCurrentUsersLoginCredentials();

}  // namespace CurrentUserDataManager
