/*
 * Holds one shared record for the player's own team, and answers questions about it by comparing
 * ids with the player's and with the loaded players. The record is created empty on first use and
 * later replaced as a whole, so a pointer taken earlier may show an outdated team.
 */
#include "game/services/accounts/teams/CurrentTeam.h"

#include "engine/objects/PerApp.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/AllTeams.h"

namespace {

PerApp<TeamPtr> CurrentTeamDetails;

// An empty record has an empty Leader, which must not match a player whose ID is still empty.
bool IsOwnId(const std::string& id) { return !id.empty() && id == CurrentUser::User()->ID; }

}  // namespace

TeamPtr CurrentTeam::Team() {
  if (!IsInitialized()) Initialize();
  return *CurrentTeamDetails;
}

void CurrentTeam::Initialize() { *CurrentTeamDetails = std::make_shared<TeamDetail>(); }

bool CurrentTeam::IsInitialized() { return *CurrentTeamDetails != nullptr; }

void CurrentTeam::UpdateTeamWithGivenTeamDetails(TeamPtr teamDetail) { *CurrentTeamDetails = std::move(teamDetail); }

void CurrentTeam::UpdateTeam() {
  const TeamPtr team = AllTeams::GetTeamDetail(CurrentUser::User()->TeamID);
  if (InternetChecker::IsInternetOff() || !team) return;
  UpdateTeamWithGivenTeamDetails(team);
  // Must follow the update, since the question is answered from the current record. Both pointers
  // share that record, so the country shows there too.
  if (I_Am_TeamLeader()) team->Country = GameUtilities::GetCurrentCountry();
}

bool CurrentTeam::I_Am_TeamLeader() { return IsOwnId(Team()->Leader); }

bool CurrentTeam::I_Am_CoTeamLeader() { return IsOwnId(Team()->CoLeader); }

bool CurrentTeam::IsCurrentTeamHasCoLeader() { return !PlayerTexts::IsBlank(Team()->CoLeader); }

bool CurrentTeam::IsCurrentTeamCoLeaderLoaded() { return AllUsers::GetUserDetail(Team()->CoLeader) != nullptr; }

std::vector<UserPtr> CurrentTeam::GetMembers() {
  std::vector<UserPtr> members;
  for (const auto& [id, user] : AllUsers::Users()) {
    if (user->TeamID == CurrentUser::User()->TeamID) members.push_back(user);
  }
  return members;
}
