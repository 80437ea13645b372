#pragma once

#include "engine/objects/Ordered.h"
#include "game/services/accounts/records/LBUserDetail.h"

// Every player record that this device knows. The order counts: the leaderboards are its first entries.
namespace AllUsers {

using UserMap = OrderedMap<std::string, UserPtr>;

bool IsInitialized();
void Initialize();
UserMap& Users();
// Does nothing without a network.
void SetUsers(UserMap users);
// A record that replaces another keeps its place.
void AddOrUpdateUserToAllUser(const UserPtr& user);
UserPtr GetUserDetail(std::string_view ID);
std::vector<UserPtr> GetGlobalUsersList();
// The players of the device's country.
std::vector<UserPtr> GetLocalUsersList();
// Highest level first; equals stay as they are.
bool IsAhead(const UserPtr& one, const UserPtr& other);
// By that, through SetUsers.
void SortList();

bool IsUserOnline(std::string_view userId);

bool& isUsersLoaded();
// Set by the listener; the leaderboards sort and clear it.
bool& IsUsersNeedToRearrange();

}  // namespace AllUsers
