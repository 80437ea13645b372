/*
 * Registers screens of the community window and the team popups. They start from one of two
 * players: OpenAsLoner comes home without joining a team, and OpenAsLeader joins the first team
 * and makes the player its leader. Both then open the window at a numbered tab, such as 0 for
 * creating a team, 1 for the player's own team and 2 for finding one. Popups are reached from
 * there by taps, by name or through the classes that show them.
 */
#include "engine/ui/InputField.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "tests/screens/CommunityRoad.h"
#include "tools/driver/Screens.h"

namespace {

void OpenAsLoner(Game& game, int tab) {
  CommunityRoad::ComeHome(game, 25, true);
  CommunityRoad::OpenAt(game, tab);
}

// Changes the current user and team directly. This has to be done before the window opens, so that
// the window shows the player as leader.
void OpenAsLeader(Game& game, int tab) {
  CommunityRoad::ComeHome(game, 25, true);
  CommunityRoad::JoinFirstTeam();
  // Gives the joining half a second to take effect before the team is used.
  game.Advance(0.5);
  // The level is raised before UpdateTeam, so that the update can take it into account. The leader
  // is set after it, so that the update can't undo that.
  CurrentUser::User()->ReachLevel = 260;
  CurrentTeam::UpdateTeam();
  CurrentTeam::Team()->Leader = CurrentUser::User()->ID;
  // Stores that the player already knows about being the leader. Otherwise a message would announce it.
  game.Prefs().Set("TeamOffice", Concat(CurrentTeam::Team()->TeamID, ":leader"));
  CommunityRoad::OpenAt(game, tab);
}

void OpenTeam(Game& game, const std::string& id) {
  AboutJoinTeamPopup::OpenFor(AllTeams::GetTeamDetail(id));
  // Waits for the popup, because some callers tap its join button right afterwards.
  game.UntilPopup("AboutJoinTeamPopup");
}

}  // namespace

SCREEN("CommunityPopupCotroller/create", [](Game& game) { OpenAsLoner(game, 0); });
SCREEN("CommunityPopupCotroller/my-team", [](Game& game) { OpenAsLeader(game, 1); });
SCREEN("CommunityPopupCotroller/find", [](Game& game) { OpenAsLoner(game, 2); });
SCREEN("CommunityPopupCotroller/find-open", [](Game& game) {
  OpenAsLoner(game, 2);
  game.Tap("showOpen");
});
SCREEN("CommunityPopupCotroller/find-nothing", [](Game& game) {
  OpenAsLoner(game, 2);
  // Puts the text straight into the field. The search itself still goes through the go button, as
  // for a player.
  game.Find("keyword")->Get<InputField>()->SetText("123");
  game.Tap("go");
});
SCREEN("CommunityPopupCotroller/teams", [](Game& game) { OpenAsLeader(game, 5); });
SCREEN("AboutJoinTeamPopup", [](Game& game) {
  OpenAsLoner(game, 2);
  OpenTeam(game, "80000004");
});
SCREEN("AboutJoinTeamPopup/leader", [](Game& game) {
  OpenAsLeader(game, 1);
  game.Tap("manage");
});
SCREEN("ChangeTeamPopup", [](Game& game) {
  OpenAsLeader(game, 5);
  OpenTeam(game, "80000004");
  game.Tap("join");
});
SCREEN("ChangeTeamPopup/last", [](Game& game) {
  OpenAsLeader(game, 5);
  // Makes the leader the last member before the other team is opened, which gives the question its
  // other form.
  CurrentTeam::Team()->Member = 1;
  OpenTeam(game, "80000004");
  game.Tap("join");
});
SCREEN("LeaveTeamPopup/last", [](Game& game) {
  OpenAsLeader(game, 3);
  CurrentTeam::Team()->Member = 1;
  game.Open("LeaveTeamPopup");
});
SCREEN("AboutLeaveTeamPopup", [](Game& game) {
  OpenAsLeader(game, 3);
  // Uses the window's own manager, so the community window must already be open.
  LBPopupManager::THIS->TeamIconClick();
});
SCREEN("MyTeamInfoPopup", [](Game& game) {
  OpenAsLeader(game, 1);
  game.Tap("summary/banner");
});
SCREEN("EditTeamPopup", [](Game& game) {
  OpenAsLeader(game, 1);
  game.Get<PopupManager>()->Show("EditTeamPopup");
});
SCREEN("TeamBadgePopup", [](Game& game) {
  OpenAsLoner(game, 0);
  // Picks the icon before the badge popup opens, so that the popup can start from this choice.
  CreateTeamPanel::THIS->SetChangeTeamIcon(11);
  game.Tap("chooseBadge");
});
SCREEN("AboutUserPopup", [](Game& game) {
  OpenAsLeader(game, 1);
  // Takes the first member of the team, so its list of members must not be empty.
  LBPopupManager::THIS->SetDataAboutUserPopup(AllTeams::GetTeamMembers("80000001").front());
});
SCREEN("FindTeamPopup", [](Game& game) {
  OpenAsLeader(game, 5);
  game.Tap("local");
  game.Tap("lookUp");
});
