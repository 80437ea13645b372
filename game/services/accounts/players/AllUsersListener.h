#pragma once

#include "engine/objects/Event.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

// Fills AllUsers with the best players of the world and of the country, and from then on hears every player's
// document that is written. It starts once in a run, or again after a start that has failed.
namespace AllUsersListener {

enum class Change { Added, Modified, Removed };

// The player's own document says that he is in another team, or in none.
inline Event<const TeamPtr&> onUpdateCurrentTeam;
inline Event<const TeamPtr&> onRemoveCurrentTeam;
inline void RaiseOnUpdateTeam(const TeamPtr& team) { onUpdateCurrentTeam.Raise(team); }
inline void RaiseOnRemoveTeam(const TeamPtr& team) { onRemoveCurrentTeam.Raise(team); }

// Starts after `time` real seconds, in the main scene only. The first caller hears whether both leaderboards are in;
// later ones hear true at once.
void WaitUserListenig(float time, Callback<bool> AfterUserDataUpdated);
// False before the first request, and after a start that has failed.
bool IsRequested();
void UsersListening();
void LoadGlobalLeaderBoardUser();
void LoadLocalLeaderBoardUser();
void ResetListener();
void CheckForDataLoadComplete();
void CallAndRemoveFinalAcionIfExist(bool flag);

void UserDocumentChangeOperation(const std::string& userID, Change change, const UserPtr& record);
bool IsCurrentUser(const std::string& userID, const UserPtr& record);
// Call it while CurrentUser still holds the earlier record.
void UpdateCurrentTeamIfNeeded(const UserPtr& record);

}  // namespace AllUsersListener
