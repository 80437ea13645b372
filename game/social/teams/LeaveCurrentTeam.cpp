#include "game/social/teams/LeaveCurrentTeam.h"

#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/MessageSendHalper.h"
#include "game/social/chat/Team_Chat_Operations.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamManager.h"
#include "game/social/teams/TeamMembership.h"

namespace LeaveCurrentTeam {
namespace {

constexpr float kStepPause = 0.1f;

// Also ends with a routine whose scene goes.
struct ChangingPlayers {
  ChangingPlayers() { Mark(true); }
  ~ChangingPlayers() { Mark(false); }
  static void Mark(bool busy) {
    if (APIHandler::THIS) APIHandler::THIS->isUpdateUsers = busy;
  }
};

// The heir is chosen among the known members.
Promise<> LoadMembers(const std::string& teamId) {
  return TeamManager::GetTeamFromServerByTeamID(teamId).Then(Forever(), [teamId] {
    const Ref<LoadTeamUsersFromFirebase> loader = LoadTeamUsersFromFirebase::Instance;
    if (!loader) return Promise<>::Done();
    const auto loaded = Promise<>::OwnedBy(loader);
    loader->LoadUsersOfTeam(teamId, {Forever(), [loaded] { loaded.Resolve(); }});
    return loaded;
  });
}

// The network may have gone since the move was written.
Routine TellTheChats(TeamMembership::Moved moved, std::string oldId, std::string newId) {
  const UserPtr player = CurrentUser::User();
  CurrentTeam_ChatManager::FlusOldChatPanel();
  while (!InternetChecker::IsConnectedtoInternet()) co_await NextFrame();
  if (CurrentUser::User()->ID != player->ID) co_return;
  if (moved.oldTeamEnded) {
    RunFor(APIHandler::THIS, TeamManager::DeleteTeamFromServer(oldId));
  } else {
    Team_Chat_Operations::DeleteRequestingHeartMessages(oldId, player->ID);
    MessageSendHalper::SendLeftTeamMessage(player, oldId);
  }
  if (newId.empty() || CurrentUser::User()->TeamID != newId) co_return;
  MessageSendHalper::SendJoinedMessage(player, newId);
  CurrentTeam_ChatManager::ListenMyTeamChat(newId);
}

// Once begun it is carried through, whatever becomes of the screens.
Promise<TeamMembership::Outcome> MoveAndTell(const std::string& oldId, const std::string& newId) {
  APIHandler::THIS->IsUserLeaveTeam = true;
  return LoadMembers(oldId)
      .Then(APIHandler::THIS, [=] { return TeamMembership::Move(oldId, newId); })
      .Then(APIHandler::THIS, [=](const TeamMembership::Moved& moved) {
        if (moved.outcome == TeamMembership::Outcome::Done) RunFor(APIHandler::THIS, TellTheChats(moved, oldId, newId));
        return moved.outcome;
      });
}

}  // namespace

Routine LeaveTeam_JoinNewIfProvided(std::string CurrentTeamId, TeamPtr newTeam, Callback<> FinalAction) {
  using TeamMembership::Outcome;
  TeamActions::ShowLoader(true);
  {
    const ChangingPlayers changing;
    const Promise<Outcome> move = MoveAndTell(CurrentTeamId, newTeam ? newTeam->TeamID : "");
    const std::optional<Outcome> outcome = co_await move;
    TeamMembership::Explain(outcome.value_or(Outcome::Failed));
    if (outcome == Outcome::Done) {
      co_await RealSeconds(kStepPause);
      if (CreateTeamPanel::THIS) CreateTeamPanel::THIS->isModifiedTeam = false;
      TeamActions::ReturnToCommunity();
      co_await RealSeconds(kStepPause);
      AboutJoinTeamPopup::IsViewTeam = false;
    }
  }
  co_await RealSeconds(kStepPause);
  TeamActions::ShowLoader(false);
  CurrentTeam_ChatManager::RaiseOnTeamsPanelChatModified();
  FinalAction();
}

Routine LeaveQuietly(std::string CurrentTeamId, Callback<> FinalAction) {
  const ChangingPlayers changing;
  const Promise<TeamMembership::Outcome> move = MoveAndTell(CurrentTeamId, "");
  co_await move;
  FinalAction();
}

}  // namespace LeaveCurrentTeam
