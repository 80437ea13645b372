#include "game/services/accounts/teams/AllTeams.h"

#include <climits>

#include "engine/objects/PerApp.h"
#include "engine/time/Random.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/records/RecordShape.h"
#include "game/services/accounts/teams/APIHandler.h"

namespace {

struct KnownTeams : Tracked {
  std::optional<AllTeams::TeamMap> AllTeamsDictionary;
  bool loaded = false;
};

PerApp<KnownTeams> knownTeams;

std::vector<std::string> FirstTeamIds(size_t most, const std::optional<std::string>& country) {
  std::vector<std::string> ids;
  for (const auto& [id, team] : AllTeams::Teams()) {
    if (ids.size() < most && (!country || team->Country == *country)) ids.push_back(id);
  }
  return ids;
}

std::vector<UserPtr> PlayersOf(std::string_view teamId) {
  std::vector<UserPtr> members;
  if (PlayerTexts::IsBlank(teamId)) return members;
  for (const auto& [id, user] : AllUsers::Users()) {
    if (user->TeamID == teamId) members.push_back(user);
  }
  return members;
}

TeamPtr TakeTeam(const Document& read) {
  APIHandler::Count(&APIHandler::FirebaseReadRequestCount);
  if (!read.IsFound()) return nullptr;
  const TeamPtr team = AllTeams::ToRecord(read);
  AllTeams::AddOrUpdateTeamToAllTeam(team);
  return team;
}

}  // namespace

void AllTeams::Initialize() { knownTeams->AllTeamsDictionary.emplace(); }

bool AllTeams::IsInitialized() { return knownTeams->AllTeamsDictionary.has_value(); }

AllTeams::TeamMap& AllTeams::Teams() {
  if (!IsInitialized()) Initialize();
  return *knownTeams->AllTeamsDictionary;
}

void AllTeams::SetTeams(TeamMap teams) { Teams() = std::move(teams); }

bool& AllTeams::isTeamsLoaded() { return knownTeams->loaded; }

void AllTeams::AddOrUpdateTeamToAllTeam(const TeamPtr& team) {
  if (team->Member != 0 && !PlayerTexts::IsBlank(team->TeamUserIDs)) Teams()[team->TeamID] = team;
}

void AllTeams::RemoveTeam(const TeamPtr& team) { Teams().erase(team->TeamID); }

bool AllTeams::IsAhead(const TeamPtr& one, const TeamPtr& other) { return one->TeamScore > other->TeamScore; }

void AllTeams::SortAllTeams() {
  const auto team = [](const auto& row) { return row.second; };
  if (!std::ranges::is_sorted(Teams(), IsAhead, team)) std::ranges::stable_sort(Teams(), IsAhead, team);
}

TeamPtr AllTeams::GetTeamDetail(std::string_view ID) {
  const TeamPtr* const team = Teams().Find(ID);
  return team && !ID.empty() ? *team : nullptr;
}

TeamPtr AllTeams::ToRecord(const Document& document) {
  const auto team = std::make_shared<TeamDetail>(document.GetFields(), document.Id());
  WarnOfWrongShape("team", document, team->ToDictionary());
  // Use the document's id, not its field "TeamID". The founder's game has written that field, and could have put
  // another team's id there to take its place.
  team->TeamID = document.Id();
  return team;
}

Promise<TeamPtr> AllTeams::GetOrRead(const std::string& ID) {
  const TeamPtr known = GetTeamDetail(ID);
  if (known || APIHandler::IsSwitchedOff()) return Promise<TeamPtr>::Done(known);
  return FirebaseDocumentPaths::GetLBTeamData(ID).Get().Then(&*knownTeams, &TakeTeam);
}

std::vector<TeamPtr> AllTeams::GetJoinableTeams(int teamMinMemberCount) {
  std::vector<TeamPtr> joinable;
  for (const auto& [id, team] : Teams()) {
    const bool fits = team->Member > teamMinMemberCount && team->Member < APIHandler::MaxPlayersCountForTeam_New;
    if (fits && CurrentUser::User()->ReachLevel >= team->RequiredLevel) joinable.push_back(team);
  }
  return joinable;
}

TeamPtr AllTeams::GetRandomTeam(int teamMinMemberCount) {
  const std::vector<TeamPtr> joinable = GetJoinableTeams(teamMinMemberCount);
  return joinable.empty() ? nullptr : Random::Pick(joinable);
}

std::vector<std::string> AllTeams::GetTopGlobalTeam() {
  return FirstTeamIds(APIHandler::GlobalLeaderBoardTeamCount, {});
}

std::vector<std::string> AllTeams::GetTopLocalTeam() {
  return FirstTeamIds(APIHandler::LocalLeaderBoardTeamCount, GameUtilities::GetCurrentCountry());
}

std::vector<UserPtr> AllTeams::GetTeamMembers(std::string_view TeamId) {
  if (!APIHandler::IsLoadedUsersAndTeams()) {
    DebugClass::DebugErrorMessage("AboutJoinTeamAndMemberNotLoaded");
    return {};
  }
  std::vector<UserPtr> members = PlayersOf(TeamId);
  std::ranges::stable_sort(members, AllUsers::IsAhead);
  return members;
}

std::optional<std::vector<std::string>> AllTeams::GetTeamMembersIds(std::string_view teamId) {
  if (!APIHandler::IsLoadedUsersAndTeams()) return std::nullopt;
  std::vector<std::string> ids;
  for (const auto& [id, user] : AllUsers::Users()) {
    if (user->TeamID == teamId && id != CurrentUser::User()->ID) ids.push_back(id);
  }
  return ids;
}

std::vector<UserPtr> AllTeams::GetFormerMembers(std::string_view teamId) {
  std::vector<UserPtr> former;
  const TeamPtr team = GetTeamDetail(teamId);
  for (const std::string& id : PlayerTexts::SplitIds(team ? team->FormerUserIDs : "")) {
    const UserPtr user = AllUsers::GetUserDetail(id);
    if (user && user->TeamID != teamId) former.push_back(user);
  }
  return former;
}

int AllTeams::GetGlobalTeamScore(std::string_view teamId) {
  int64_t score = 0;
  for (const UserPtr& member : PlayersOf(teamId)) score += std::max(member->TeamTournamentScore, 0);
  return int(std::min<int64_t>(score, INT_MAX));
}

bool AllTeams::IsCurrentInterval(std::string_view eventName, int64_t time, bool isCheckPrevious) {
  if (time == 0) return true;
  if (!isCheckPrevious) return EventPeriodsPort::Get().CheckEvent_LastupdateTime(eventName, time);
  const int days = (GameUtilities::Now() - DateTime::FromTicks(time)).Days();
  return days >= 0 && days <= EventPeriodsPort::Get().GetEventInterval(eventName);
}
