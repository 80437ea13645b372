#pragma once

#include <optional>

#include "engine/objects/Ordered.h"
#include "engine/time/Promise.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

struct Document;

// All loaded teams. Their order counts, because the rankings show the first ones. To find a team's members, use
// GetTeamMembers: the players' records tell who belongs to which team.
namespace AllTeams {

using TeamMap = OrderedMap<std::string, TeamPtr>;

void Initialize();
bool IsInitialized();
TeamMap& Teams();
void SetTeams(TeamMap teams);
bool& isTeamsLoaded();

// Does nothing if the team has no members.
void AddOrUpdateTeamToAllTeam(const TeamPtr& team);
void RemoveTeam(const TeamPtr& team);
// True if the first team has the higher score. SortAllTeams puts the highest score first, and leaves teams with the
// same score in their order.
bool IsAhead(const TeamPtr& one, const TeamPtr& other);
void SortAllTeams();
TeamPtr GetTeamDetail(std::string_view ID);
// Converts a document that was found. If its fields have a wrong shape, they get their defaults, and a line is written
// to the log.
TeamPtr ToRecord(const Document& document);
// Returns a loaded team, or reads it from the cloud and adds it to the loaded ones. Null if that fails, or if there is
// no such team.
Promise<TeamPtr> GetOrRead(const std::string& ID);

// Returns the teams that have room, more than `teamMinMemberCount` members, and a required level that the player has
// reached.
std::vector<TeamPtr> GetJoinableTeams(int teamMinMemberCount);
TeamPtr GetRandomTeam(int teamMinMemberCount);
std::vector<std::string> GetTopGlobalTeam();
std::vector<std::string> GetTopLocalTeam();

// Returns the members with the highest level first. Empty until players and teams are loaded.
std::vector<UserPtr> GetTeamMembers(std::string_view TeamId);
// Returns the members' ids, without the player of this device. Null until players and teams are loaded.
std::optional<std::vector<std::string>> GetTeamMembersIds(std::string_view teamId);
// Returns the players who have left the team in the last month and are not back.
std::vector<UserPtr> GetFormerMembers(std::string_view teamId);
// Returns the sum of the members' scores in the team tournament.
int GetGlobalTeamScore(std::string_view teamId);
// True if a score from that time, in ticks, still counts for the event. With `isCheckPrevious`, it counts for as many
// days as a round of the event lasts, otherwise only in the present round. A time of 0 always counts.
bool IsCurrentInterval(std::string_view eventName, int64_t time, bool isCheckPrevious);

}  // namespace AllTeams
