#pragma once

#include <vector>

#include "engine/cloud/Deed.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/TeamDetail.h"

// Writes, reads, searches and deletes the teams' documents. Without a network, or with the community switched off,
// writes answer Offline and nothing is found.
namespace TeamManager {

bool CanReachTeams();
// For developers.
[[nodiscard]] Promise<CloudResult> AddNewTeamToServer(const TeamPtr& addteam);
// What its leader has filled in, and where he lives.
Fields FormOf(const TeamDetail& team);
// Writes that, for the leader.
[[nodiscard]] Promise<DeedAnswer> UpdateTeamToServer(const std::string& teamId, const TeamDetail& form);
// Has its counts, its list and its leader set right.
[[nodiscard]] Promise<CloudResult> Repair(const std::string& teamId);

// The stores hold the team as it has been written; in a deed's answer, each that it tells of.
void Adopt(const TeamPtr& written);
void Adopt(const DeedAnswer& answer);

// From the store, else from what was fetched earlier, else from the cloud. Teams without members are found too.
Promise<TeamPtr> GetTeamFromServerByTeamID(const std::string& TeamID);
// The first stored team of exactly that name, else all that the cloud has.
Promise<std::vector<TeamPtr>> GetTeamsFromServerByTeamName(const std::string& TeamName);

// None until players and teams are loaded.
TeamPtr GetTeamDetails(std::string_view TeamId);
bool IsJoinedTheTeam();
int GetOnlineTeamMembersCount();
int GetTotalUsersInTeamFromAllUsersData(std::string_view CurrentTeamId);

// For developers. The second takes teams without members, without an id, or with the id of an earlier one.
void DeleteAllTeams();
void DeleteNulliDTeams();

}  // namespace TeamManager
