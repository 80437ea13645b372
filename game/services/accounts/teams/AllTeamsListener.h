#pragma once

#include "engine/objects/Callback.h"
#include "game/services/accounts/records/TeamDetail.h"

// Keeps AllTeams up to date with the database, and raises an event of LeaderBoardTeamDelegates for each change. Starts
// only once, unless the start has failed.
namespace AllTeamsListener {

enum class Change { Added, Modified, Removed };

// Starts listening after `time` seconds. The first caller is called back with true when all teams are loaded, later
// callers at once. Offline, or outside the main scene, the callback gets false.
void WaitTeamListenig(float time, Callback<bool> AfterUserAndTeamDataUpdated = {});
void TeamsListening(Callback<bool> AfterUserAndTeamDataUpdated = {});
void ResetListenerIfNeeded();

// Becomes true when the database has sent changes. The rankings set it to false when they sort the teams.
bool& IsNeedTeamsUpdate();
bool IsTeamEmpty(const TeamDetail& team);
void AfterListenerGetSnapShotAction(Change change, const TeamPtr& listenteam);

}  // namespace AllTeamsListener
