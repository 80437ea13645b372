#include "game/social/teams/TeamMembership.h"

#include <algorithm>

#include "engine/cloud/Documents.h"
#include "engine/ui/Terms.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/deeds/TeamDeeds.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/teams/TeamManager.h"

namespace TeamMembership {
namespace {

// Runs a deed. If it succeeds, calls `take`, and then updates the loaded teams from the deed's answer.
Promise<Outcome> Do(DeedCall deed, std::function<void()> take = {}) {
  if (!TeamManager::CanReachTeams()) return Promise<Outcome>::Done(Outcome::Away);
  return Documents::Do(std::move(deed)).Then(Forever(), [take](const DeedAnswer& answer) {
    if (answer.IsDone()) {
      if (take) take();
      TeamManager::Adopt(answer);
    }
    return OutcomeOf(answer);
  });
}

void SetOwnTeam(const std::string& teamId) {
  const UserPtr player = CurrentUser::User();
  player->TeamID = teamId;
  AllUsers::AddOrUpdateUserToAllUser(player);
  CurrentTeam::Initialize();
  if (teamId.empty()) {
    SPrefs::DeleteKey(PlayerTexts::kTeamIdKey);
  } else {
    SPrefs::SetString(PlayerTexts::kTeamIdKey, teamId);
  }
  GameDelegates::RaiseOnUserTeamDataChaged();
}

// Ends the team's events for the player. The old team keeps the points that the player has won for it. Other devices
// read these points from the player's public record, so upload that first.
void ForgetTeamEvents() {
  UserManager::UpdatedUserIfRequire();
  EventPeriodsPort::Get().ResetTeamEvents();
  LBUserDetail& player = *CurrentUser::User();
  player.Request = player.TeamTournamentScore = player.TeamTreasureScore = 0;
}

}  // namespace

Outcome OutcomeOf(const DeedAnswer& answer) {
  using enum Outcome;
  constexpr std::pair<std::string_view, Outcome> kRefusals[] = {
      {"full", Full}, {"gone", Gone}, {"private", Private}, {"left", Left}, {"others", Demoted}};
  if (answer.IsDone()) return Done;
  if (answer.result == CloudResult::Offline) return Away;
  const auto why = std::ranges::find(kRefusals, answer.Why(), &std::pair<std::string_view, Outcome>::first);
  return why == std::end(kRefusals) ? Failed : why->second;
}

std::vector<std::string> IdsOf(const TeamDetail& team) {
  std::vector<std::string> ids = PlayerTexts::SplitIds(team.TeamUserIDs);
  std::erase(ids, "");
  return ids;
}

Promise<Outcome> Create(const TeamPtr& team) {
  const auto adopt = [team] {
    SetOwnTeam(team->TeamID);
    TeamManager::Adopt(team);
  };
  return Do(TeamDeeds::Create(team->TeamID, TeamManager::FormOf(*team)), adopt)
      .Then(Forever(), [team, adopt](Outcome outcome) {
        if (outcome != Outcome::Failed) return Promise<Outcome>::Done(outcome);
        // Perhaps only the answer was lost. Then the team exists.
        return FirebaseDocumentPaths::GetLBTeamData(team->TeamID).Get().Then(Forever(), [=](const Document& stored) {
          const bool stands = stored.IsFound() && stored[TeamDetail::Leader_Path].Text() == team->Leader;
          if (stands) adopt();
          return stands ? Outcome::Done : Outcome::Failed;
        });
      });
}

Promise<Outcome> Move(const std::string& toId) {
  return Do(TeamDeeds::Move(toId), [toId, fromId = CurrentUser::User()->TeamID] {
    if (!fromId.empty()) ForgetTeamEvents();
    SetOwnTeam(toId);
    // Forget the old team. If it still has members, it comes back with the deed's answer.
    if (fromId != toId) AllTeams::Teams().erase(fromId);
  });
}

Promise<Outcome> Remove(const UserPtr& member) {
  return Do(TeamDeeds::Remove(member->ID), [id = member->ID] {
    const UserPtr held = AllUsers::GetUserDetail(id);
    if (held && held->TeamID == CurrentUser::User()->TeamID) held->TeamID.clear();
  });
}

Promise<Outcome> SetCoLeader(const std::string& memberId) { return Do(TeamDeeds::Appoint(memberId)); }

void Explain(Outcome outcome, const UserPtr& member) {
  const std::string name = member ? ChatWording::Name(*member) : "";
  switch (outcome) {
    case Outcome::Done: return;
    case Outcome::Full: return ToastMessageController::Show("Team is full!");
    case Outcome::Gone: return ToastMessageController::Show("Team Is Deleted And All User of Team Left!");
    case Outcome::Private: return ToastMessageController::Show("teams.privateHint");
    case Outcome::Left: return ToastMessageController::Show(Terms::Get("left the Team", {name}), false);
    case Outcome::Demoted: return ToastMessageController::Show("teams.leadsNoMore");
    case Outcome::Away: return CloudErrors::ShowToast(CloudResult::Offline);
    case Outcome::Failed: return ToastMessageController::Show("Server Error, Please Modify After sometimes!");
  }
}

}  // namespace TeamMembership
