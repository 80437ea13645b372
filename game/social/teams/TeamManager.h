#pragma once

#include <functional>
#include <vector>

#include "engine/cloud/CloudResult.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/TeamDetail.h"

class Transaction;

// Writes, reads, searches and deletes the teams' documents. Without a network, or with the community switched off,
// writes answer Offline and nothing is found.
namespace TeamManager {

// Gets the team as it is stored now. It may add writes of its own or cancel, and is as in Documents::Transact: it runs
// later and more than once, so it owns what it uses.
using Change = std::function<void(TeamDetail& team, Transaction&)>;

bool CanReachTeams();
[[nodiscard]] Promise<CloudResult> AddNewTeamToServer(const TeamPtr& addteam);
// Writes only the fields that `change` has changed; once that is done, the stores hold the result. Missing for a team
// that is gone.
[[nodiscard]] Promise<CloudResult> UpdateTeamToServer(const std::string& teamId, Change change);

// The steps of that, for a transaction over several teams. None for a team that is gone.
TeamPtr ReadTeam(Transaction& transaction, const std::string& teamId);
void WriteChanges(Transaction& transaction, const TeamDetail& before, TeamDetail& after);
void Adopt(const TeamPtr& written);

// From the store, else from what was fetched earlier, else from the cloud. Teams without members are found too.
Promise<TeamPtr> GetTeamFromServerByTeamID(const std::string& TeamID);
// The first stored team of exactly that name, else all that the cloud has.
Promise<std::vector<TeamPtr>> GetTeamsFromServerByTeamName(const std::string& TeamName);

// None until players and teams are loaded.
TeamPtr GetTeamDetails(std::string_view TeamId);
bool IsJoinedTheTeam();
int GetOnlineTeamMembersCount();
int GetTotalUsersInTeamFromAllUsersData(std::string_view CurrentTeamId);

// With its chat.
Routine DeleteTeamFromServer(std::string teamid);
// For developers. The second takes teams without members, without an id, or with the id of an earlier one.
void DeleteAllTeams();
void DeleteNulliDTeams();

}  // namespace TeamManager
