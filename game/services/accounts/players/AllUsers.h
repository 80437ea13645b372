#pragma once

#include "engine/objects/Ordered.h"
#include "game/services/accounts/records/LBUserDetail.h"

// The loaded players: all public records that this device has in memory. Their order matters, because the leaderboards
// show the first ones.
namespace AllUsers {

using UserMap = OrderedMap<std::string, UserPtr>;

bool IsInitialized();
void Initialize();
UserMap& Users();
// Replaces all loaded players. Does nothing without a network.
void SetUsers(UserMap users);
// Adds a player at the end. If the player is loaded already, the new record takes the place of the old one.
void AddOrUpdateUserToAllUser(const UserPtr& user);
UserPtr GetUserDetail(std::string_view ID);
std::vector<UserPtr> GetGlobalUsersList();
// Like GetGlobalUsersList, but only with players from this device's country.
std::vector<UserPtr> GetLocalUsersList();
// True if `one` has reached a higher level.
bool IsAhead(const UserPtr& one, const UserPtr& other);
// Sorts the loaded players by level, highest first. Does nothing without a network.
void SortList();

bool IsUserOnline(std::string_view userId);

bool& isUsersLoaded();
// True if players have changed since the leaderboard was last opened. Nothing reads this.
bool& IsUsersNeedToRearrange();

}  // namespace AllUsers
