#include "game/social/teams/LeaderActions.h"

#include "engine/motion/Tween.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/MessageSendHalper.h"
#include "game/social/chat/Team_Chat_Operations.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamMembership.h"

namespace LeaderActions {
namespace {

constexpr float kPauseBeforePromotion = 0.5f;

bool MayActOn(const UserPtr& member) {
  if (!APIHandler::IsLoadedUsersAndTeams() || !member || PlayerTexts::IsBlank(member->ID)) return false;
  if (!TeamActions::IsOnline() || !TeamActions::IsSignedIn()) return false;
  CurrentTeam::UpdateTeam();
  return member->ID != CurrentTeam::Team()->Leader;
}

void Announce(const Promise<TeamMembership::Outcome>& change, std::function<void(const std::string& teamId)> tell) {
  change.Then(Forever(), [tell, teamId = CurrentTeam::Team()->TeamID](TeamMembership::Outcome outcome) {
    if (outcome != TeamMembership::Outcome::Done) return TeamMembership::Explain(outcome);
    tell(teamId);
    if (LBPopupManager::THIS) LBPopupManager::THIS->WhichPopupOff(SelectPopup::AboutJoinTeamPopup);
    TeamActions::OpenChatTab();
  });
}

}  // namespace

void Promote(const UserPtr& member) {
  if (!MayActOn(member)) return;
  if (!CurrentTeam::I_Am_TeamLeader()) return ToastMessageController::Show("You can't promote!");
  const UserPtr former = AllUsers::GetUserDetail(CurrentTeam::Team()->CoLeader);
  // A leader who rose from that office is still named in it.
  const bool stepsDown = former && former->ID != CurrentTeam::Team()->Leader;
  Announce(TeamMembership::SetCoLeader(member->ID), [=](const std::string& teamId) {
    if (stepsDown) MessageSendHalper::SendDemoteMessage(former, teamId);
    Tween::After(APIHandler::THIS, kPauseBeforePromotion, [=] {
      MessageSendHalper::SendPromoteMessage(member, teamId);
      ToastMessageController::Show("User has been promoted by you");
    });
  });
}

void Demote(const UserPtr& member) {
  if (!MayActOn(member)) return;
  if (!CurrentTeam::I_Am_TeamLeader()) return ToastMessageController::Show("You can't demote!");
  Announce(TeamMembership::SetCoLeader(""), [member](const std::string& teamId) {
    MessageSendHalper::SendDemoteMessage(member, teamId);
    ToastMessageController::Show("User has been demoted");
  });
}

void Kick(const UserPtr& member) {
  if (!MayActOn(member) || !(CurrentTeam::I_Am_TeamLeader() || CurrentTeam::I_Am_CoTeamLeader())) return;
  Announce(TeamMembership::Remove(member), [member](const std::string& teamId) {
    Team_Chat_Operations::DeleteRequestingHeartMessages(teamId, member->ID);
    MessageSendHalper::SendLeftTeamMessage(member, teamId);
    ToastMessageController::Show("User has been removed");
  });
}

}  // namespace LeaderActions
