#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Event.h"
#include "engine/time/Promise.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

struct Document;

// Makes, reads, writes and deletes the players' documents. What it has begun goes on through a restart of the game.
namespace UserManager {

// A player's document has been deleted on request.
inline Event<> OnUserDeleted;

// The load after a sign-in: reads the record of "Login_UserID", or makes one when the store says that there is none,
// and attaches its team. False, with nothing changed, when the store could not be asked.
void CreateOrUpdateCurrentUserDetails(Callback<bool> AfterUserFatchAction = {});
// Call it after changing a stored value that the record mirrors.
void UpdatedUserIfRequire();
// The held record is the server's again.
void MarkRecordFresh();

// `done` runs when the write has ended, well or not; never for a write that is skipped for want of a network.
// "ViewedUsers" and "TeamID" are left alone: deeds change them; the team quest's record is its own to write.
void UpdateUserToServer(const UserPtr& user, Callback<> done = {});
// Writes these fields of the player's own record, and nothing else of it.
[[nodiscard]] Promise<CloudResult> UpdateUserFields(const std::string& userId, Fields changed);
// The fields with a new "LastUpdateTime", without which no listener hears them: for a batch or a transaction.
Fields Stamped(Fields changed);
Promise<CloudResult> AddUser(const UserPtr& user);
void RemoveUser(const std::string& userId);

void FetchUser(const std::string& ID, Callback<bool, UserPtr> callback);
void FetchTeam(const std::string& ID, Callback<bool, TeamPtr> callback);
// What these find goes into AllUsers too.
// None without a network or a server, as below; null where there is no such player.
Promise<std::optional<UserPtr>> GetUserFromServerByID(const std::string& UserID);
Promise<std::optional<std::vector<UserPtr>>> GetUsersFromServerByName(const std::string& UserName);
void LoadUserIfNotLoaded(const std::string& userID);
UserPtr GetUserFromFBUserId(std::string_view fbuserId);
// The record of a document that was found. One of a wrong shape gives defaults and a line in the log.
UserPtr ToRecord(const Document& document);

// Leaves the team first. True when the document is gone; otherwise the device has forgotten nothing.
void DeleteUserRecord(const std::string& userid, Callback<bool> done = {});
// In one step with all that he has left with others, such as his words in the team where he was.
Promise<bool> DeleteGivenUser(const std::string& userid, const std::string& teamId = {});
inline void DeleteNulliDUsers() {}
inline void DeleteAllUsers() {}

}  // namespace UserManager
