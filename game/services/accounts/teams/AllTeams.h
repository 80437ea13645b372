#pragma once

#include <optional>

#include "engine/objects/Ordered.h"
#include "engine/time/Promise.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

struct Document;

// Every team that this device knows. The top lists are its first entries; who is a member says the player's record.
namespace AllTeams {

using TeamMap = OrderedMap<std::string, TeamPtr>;

void Initialize();
bool IsInitialized();
TeamMap& Teams();
void SetTeams(TeamMap teams);
bool& isTeamsLoaded();

// A team without members is not stored.
void AddOrUpdateTeamToAllTeam(const TeamPtr& team);
void RemoveTeam(const TeamPtr& team);
// Highest score first; equals stay as they are.
bool IsAhead(const TeamPtr& one, const TeamPtr& other);
void SortAllTeams();
TeamPtr GetTeamDetail(std::string_view ID);
// The record of a document that was found. One of a wrong shape gives defaults and a line in the log.
TeamPtr ToRecord(const Document& document);
// From the store, else from the cloud into the store; none when it is not to be had.
Promise<TeamPtr> GetOrRead(const std::string& ID);

// With room, more than so many members, and within the player's level.
std::vector<TeamPtr> GetJoinableTeams(int teamMinMemberCount);
TeamPtr GetRandomTeam(int teamMinMemberCount);
std::vector<std::string> GetTopGlobalTeam();
std::vector<std::string> GetTopLocalTeam();

// Highest level first; empty until players and teams are loaded.
std::vector<UserPtr> GetTeamMembers(std::string_view TeamId);
// Without the player; none until players and teams are loaded.
std::optional<std::vector<std::string>> GetTeamMembersIds(std::string_view teamId);
// Who has left the team of late, and is not back.
std::vector<UserPtr> GetFormerMembers(std::string_view teamId);
// The members' scores in the team tournament.
int GetGlobalTeamScore(std::string_view teamId);
// Whether a member's score of that time, in ticks, still counts for the event.
bool IsCurrentInterval(std::string_view eventName, int64_t time, bool isCheckPrevious);

}  // namespace AllTeams
