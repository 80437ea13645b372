#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Event.h"
#include "engine/time/Promise.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

struct Document;

// Creates, reads, writes and deletes the players' public records. Calls that are running go on when the game restarts.
namespace UserManager {

// Raised when a player was deleted in the database and on this device.
inline Event<> OnUserDeleted;

// Loads the signed-in player's record and team. Creates the record if the database has none. Passes false and changes
// nothing if the database could not be reached.
void CreateOrUpdateCurrentUserDetails(Callback<bool> AfterUserFatchAction = {});
// Call this after you have changed a stored value that is also in the player's record, such as the level. Writes the
// record if it has changed.
void UpdatedUserIfRequire();
// True if the player may have used another device since the record was last read: the game was in the background or
// without a network, or a write has failed. `UpdatedUserIfRequire` then reads the record again before it writes.
bool MustReadRecordFirst();

// Writes those fields of the signed-in player's record that the database doesn't have yet, and the time of the change.
// Leaves out the fields that deeds change ("ViewedUsers" and "TeamID") and the field of the team quest. If only the
// time is out of date, writes it every few minutes, so that others see the player online.
void UpdateUserToServer(const UserPtr& user);
// Writes only these fields of the player's own record, and the time of the change.
[[nodiscard]] Promise<CloudResult> UpdateUserFields(const std::string& userId, Fields changed);
// Adds the present time ("LastUpdateTime") to the fields, for a write in a batch or a transaction. Without it, the
// listeners of other devices don't notice the change.
Fields Stamped(Fields changed);
Promise<CloudResult> AddUser(const UserPtr& user);
void RemoveUser(const std::string& userId);

void FetchUser(const std::string& ID, Callback<bool, UserPtr> callback);
void FetchTeam(const std::string& ID, Callback<bool, TeamPtr> callback);
// These two also add the players to AllUsers. They return nullopt if the database could not be reached. The first
// returns null if there is no such player.
Promise<std::optional<UserPtr>> GetUserFromServerByID(const std::string& UserID);
Promise<std::optional<std::vector<UserPtr>>> GetUsersFromServerByName(const std::string& UserName);
void LoadUserIfNotLoaded(const std::string& userID);
UserPtr GetUserFromFBUserId(std::string_view fbuserId);
// Reads a record from a document that was found. If fields are missing or wrong, uses default values and writes a line
// to the log.
UserPtr ToRecord(const Document& document);

// Leaves the team first. Passes true if the player was deleted. Otherwise this device keeps everything.
void DeleteUserRecord(const std::string& userid, Callback<bool> done = {});
// Deletes the player's record together with everything that other players have from this player, such as friendships,
// and messages in the chat of `teamId`. Deletes all or nothing.
Promise<bool> DeleteGivenUser(const std::string& userid, const std::string& teamId = {});
inline void DeleteNulliDUsers() {}
inline void DeleteAllUsers() {}

}  // namespace UserManager
