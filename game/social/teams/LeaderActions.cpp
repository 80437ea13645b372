#include "game/social/teams/LeaderActions.h"

#include "engine/cloud/Documents.h"
#include "engine/motion/Tween.h"
#include "game/deeds/TeamDeeds.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamMembership.h"

namespace LeaderActions {
namespace {

constexpr float kPauseBeforePromotion = 0.5f;

bool MayActOn(const UserPtr& member) {
  if (!APIHandler::IsLoadedUsersAndTeams() || !member || PlayerTexts::IsBlank(member->ID)) return false;
  if (!TeamActions::IsOnlineElseSay() || !ChatChecks::IsSignedInElseSay()) return false;
  CurrentTeam::UpdateTeam();
  return member->ID != CurrentTeam::Team()->Leader;
}

void Announce(const UserPtr& member, const Promise<TeamMembership::Outcome>& change, std::function<void()> tell) {
  change.Then(Forever(), [member, tell](TeamMembership::Outcome outcome) {
    if (outcome != TeamMembership::Outcome::Done) return TeamMembership::Explain(outcome, member);
    tell();
    if (LBPopupManager::THIS) LBPopupManager::THIS->WhichPopupOff(SelectPopup::AboutJoinTeamPopup);
    TeamActions::OpenChatTab();
  });
}

}  // namespace

void Promote(const UserPtr& member) {
  if (!MayActOn(member)) return;
  if (!CurrentTeam::I_Am_TeamLeader()) return ToastMessageController::Show("You can't promote!");
  const auto tell = [] {
    CloudErrors::LogIfFailed(Documents::Do(TeamDeeds::TellOfCoLeader()), "a promotion's notice");
    ToastMessageController::Show("User has been promoted by you");
  };
  Announce(member, TeamMembership::SetCoLeader(member->ID),
           [tell] { Tween::After(APIHandler::THIS, kPauseBeforePromotion, tell); });
}

void Demote(const UserPtr& member) {
  if (!MayActOn(member)) return;
  if (!CurrentTeam::I_Am_TeamLeader()) return ToastMessageController::Show("You can't demote!");
  Announce(member, TeamMembership::SetCoLeader(""), [] { ToastMessageController::Show("User has been demoted"); });
}

void Kick(const UserPtr& member) {
  if (!MayActOn(member)) return;
  // The game has asked for confirmation. Meanwhile the player may have been replaced as leader or co-leader.
  if (!CurrentTeam::I_Am_TeamLeader() && !CurrentTeam::I_Am_CoTeamLeader())
    return TeamMembership::Explain(TeamMembership::Outcome::Demoted);
  Announce(member, TeamMembership::Remove(member), [] { ToastMessageController::Show("User has been removed"); });
}

}  // namespace LeaderActions
