#pragma once

#include <vector>

#include "engine/cloud/Deed.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/TeamDetail.h"

// Writes, reads, searches and deletes the teams in the database. Without a network, or if the community is switched
// off, writes return Offline and searches find nothing.
namespace TeamManager {

bool CanReachTeams();
// Writes a new team as it is. Only for developers; players found teams with TeamMembership::Create.
[[nodiscard]] Promise<CloudResult> AddNewTeamToServer(const TeamPtr& addteam);
// Returns the fields that the leader fills in, and the country of this device's player.
Fields FormOf(const TeamDetail& team);
// Changes the fields that FormOf returns. Only for the leader.
[[nodiscard]] Promise<DeedAnswer> UpdateTeamToServer(const std::string& teamId, const TeamDetail& form);
// Has the database correct the team's counts, its list of members and its leader.
[[nodiscard]] Promise<CloudResult> Repair(const std::string& teamId);

// These two update the loaded teams after a write. A deed's answer can contain several teams.
void Adopt(const TeamPtr& written);
void Adopt(const DeedAnswer& answer);

// Looks for the team on this device, then in the database. Also finds teams without members.
Promise<TeamPtr> GetTeamFromServerByTeamID(const std::string& TeamID);
// Returns the first loaded team with exactly this name. If there is none, returns all teams with this name from the
// database.
Promise<std::vector<TeamPtr>> GetTeamsFromServerByTeamName(const std::string& TeamName);

// Returns null until players and teams are loaded.
TeamPtr GetTeamDetails(std::string_view TeamId);
bool IsJoinedTheTeam();
int GetOnlineTeamMembersCount();
int GetTotalUsersInTeamFromAllUsersData(std::string_view CurrentTeamId);

// Only for developers. The second one deletes the teams without members, those with an empty id, and those whose id
// another team has too. It stops at the first team that lacks the field for its id or its number of members.
void DeleteAllTeams();
void DeleteNulliDTeams();

}  // namespace TeamManager
