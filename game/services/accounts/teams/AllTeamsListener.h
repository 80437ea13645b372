#pragma once

#include "engine/objects/Callback.h"
#include "game/services/accounts/records/TeamDetail.h"

// Keeps AllTeams equal to the database's teams, and raises LeaderBoardTeamDelegates for each change. It starts once in
// a run, or again after a start that came to nothing.
namespace AllTeamsListener {

enum class Change { Added, Modified, Removed };

// Starts after `time` real seconds, in the main scene only; elsewhere and offline the answer is false. The first
// caller hears true when all teams are in the store, later ones at once.
void WaitTeamListenig(float time, Callback<bool> AfterUserAndTeamDataUpdated = {});
void TeamsListening(Callback<bool> AfterUserAndTeamDataUpdated = {});
void ResetListenerIfNeeded();

// Set by every snapshot; the leaderboards sort and clear it.
bool& IsNeedTeamsUpdate();
bool IsTeamEmpty(const TeamDetail& team);
void AfterListenerGetSnapShotAction(Change change, const TeamPtr& listenteam);

}  // namespace AllTeamsListener
