#include "game/social/teams/LeaveCurrentTeam.h"

#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamMembership.h"

namespace LeaveCurrentTeam {
namespace {

constexpr float kStepPause = 0.1f;

// Marks the lists of players as being changed while this object exists. The mark also ends if the routine is stopped
// together with its scene.
struct ChangingPlayers {
  ChangingPlayers() { Mark(true); }
  ~ChangingPlayers() { Mark(false); }
  static void Mark(bool busy) {
    if (APIHandler::THIS) APIHandler::THIS->isUpdateUsers = busy;
  }
};

// Opens the chat of the player's new team. Waits until the network is there, because it may have been lost since the
// player joined.
Routine OpenChatOf(std::string teamId) {
  CurrentTeam_ChatManager::FlusOldChatPanel();
  while (!InternetChecker::IsConnectedtoInternet()) co_await NextFrame();
  if (CurrentUser::User()->TeamID == teamId) CurrentTeam_ChatManager::ListenMyTeamChat(teamId);
}

// Moves the player to this team. If the id is empty, the player only leaves the present one. This is completed even if
// the player closes the popups.
Promise<TeamMembership::Outcome> MoveTo(const std::string& teamId) {
  APIHandler::THIS->IsUserLeaveTeam = true;
  return TeamMembership::Move(teamId).Then(APIHandler::THIS, [teamId](TeamMembership::Outcome outcome) {
    if (outcome == TeamMembership::Outcome::Done) RunFor(APIHandler::THIS, OpenChatOf(teamId));
    return outcome;
  });
}

}  // namespace

Routine LeaveTeam_JoinNewIfProvided(TeamPtr newTeam, Callback<> FinalAction) {
  using TeamMembership::Outcome;
  TeamActions::ShowLoader(true);
  {
    const ChangingPlayers changing;
    const Promise<Outcome> move = MoveTo(newTeam ? newTeam->TeamID : "");
    const std::optional<Outcome> outcome = co_await move;
    TeamMembership::Explain(outcome.value_or(Outcome::Failed));
    if (outcome == Outcome::Done) {
      co_await UnscaledSeconds(kStepPause);
      if (CreateTeamPanel::THIS) CreateTeamPanel::THIS->isModifiedTeam = false;
      TeamActions::ReturnToCommunity();
      co_await UnscaledSeconds(kStepPause);
      AboutJoinTeamPopup::IsViewTeam = false;
    }
  }
  co_await UnscaledSeconds(kStepPause);
  TeamActions::ShowLoader(false);
  CurrentTeam_ChatManager::RaiseOnTeamsPanelChatModified();
  FinalAction();
}

Routine LeaveQuietly(Callback<> FinalAction) {
  const ChangingPlayers changing;
  const Promise<TeamMembership::Outcome> move = MoveTo("");
  co_await move;
  FinalAction();
}

}  // namespace LeaveCurrentTeam
