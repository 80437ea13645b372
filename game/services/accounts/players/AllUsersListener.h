#pragma once

#include "engine/objects/Event.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

// Loads the best players of the world and of this device's country into AllUsers. Then listens to changes in the
// records of all players. Starts once in a run of the game, and again only after a failed start.
// If more than a thousand players have played since the last answer, for example while the phone was asleep, it hears
// only of the latest changes. See LastGap.
namespace AllUsersListener {

enum class Change { Added, Modified, Removed };

// The player's own record names another team, or none any more. The first event passes the new team, the second one the
// team that the player has left.
inline Event<const TeamPtr&> onUpdateCurrentTeam;
inline Event<const TeamPtr&> onRemoveCurrentTeam;
inline void RaiseOnUpdateTeam(const TeamPtr& team) { onUpdateCurrentTeam.Raise(team); }
inline void RaiseOnRemoveTeam(const TeamPtr& team) { onRemoveCurrentTeam.Raise(team); }

// Starts after `time` seconds of real time, but only on the main screen. The first caller gets true when both
// leaderboards are loaded, or false if that fails. Later callers get true at once.
void WaitUserListenig(float time, Callback<bool> AfterUserDataUpdated);
// True if a start was requested and has not failed.
bool IsRequested();
// Returns when changes were last missed. Records that were read before may be out of date, so LoadTeamUsersFromFirebase
// reads them again when it is asked for them. The records of team mates, friends and the best players are read again at
// once. While thousands play, changes are missed all the time, so only one gap in a minute counts.
DateTime LastGap();
void UsersListening();
// Call this when the signed-in player's record has been loaded. Listens to that record alone until `UsersListening`
// starts. Before the teams unlock, that only happens when a screen needs it, such as the community popup. Without this
// function, a name that was changed on another device would not arrive until then.
void ListenToOwnRecord();
void LoadGlobalLeaderBoardUser();
void LoadLocalLeaderBoardUser();
void ResetListener();
void CheckForDataLoadComplete();
void CallAndRemoveFinalAcionIfExist(bool flag);

void UserDocumentChangeOperation(const std::string& userID, Change change, const UserPtr& record);
bool IsCurrentUser(const std::string& userID, const UserPtr& record);
// Switches to the team that `record` names, if it is another one than before. Call this while CurrentUser still has the
// old record.
void UpdateCurrentTeamIfNeeded(const UserPtr& record);

}  // namespace AllUsersListener
