/*
 * Shows one player in a row or on the podium, and runs the panel of leader actions. SetData stores
 * the player and the kind of list first, and the other methods read these stored values to choose
 * texts, themes and what a tap does. A tap opens a team, a profile or the panel, which unfolds,
 * waits and folds by itself. One static reference is shared by the rows, so that opening a panel
 * closes the previous one.
 */
#include "game/social/leaderboards/TopPlayers_LBUserDetail.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/shell/screens/messages/ConfirmationPopUp.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/profile/ProfileEnums.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/LeaderActions.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamManager.h"

REGISTER(TopPlayers_LBUserDetail);

namespace {

constexpr float kUnfoldSeconds = 0.25f;

// How long the panel of actions stays open, so that the player can read the buttons and choose one.
constexpr float kOpenSeconds = 3;

// The whole motion takes 0.25 + 3 + 0.25 = 3.5 seconds. It has the same signature as
// AppendCoLeaderMotion, because OpenKickPromotePopup chooses between the two in one expression.
void AppendLeaderMotion(const Tween& motion, GameObject& panel) {
  motion.Append(Tween::ScaleY(panel, 1, kUnfoldSeconds))
      .Interval(kOpenSeconds)
      .Append(Tween::ScaleY(panel, 0, kUnfoldSeconds));
}

void AppendCoLeaderMotion(const Tween& motion, GameObject& panel) {
  constexpr float kBounceSeconds = 0.1875f;
  constexpr float kFoldSeconds = 0.2f;
  // The panel overshoots and settles in four steps of 0.1875 seconds, 0.75 in all. The last height
  // must be 1, because the panel rests at it while it is open.
  for (const float height : {1.1f, 0.95f, 1.05f, 1.f})
    motion.Append(Tween::ScaleY(panel, height, kBounceSeconds).SetEase(Ease::Linear));
  motion.Interval(kOpenSeconds).Append(Tween::ScaleY(panel, 0, kFoldSeconds));
}

}  // namespace

void TopPlayers_LBUserDetail::UserBlock::Describe(Description<UserBlock>& type) {
  type.Field("DisplayName", &UserBlock::DisplayName)
      .Field("Slogan", &UserBlock::Slogan)
      .Field("LeaderTag", &UserBlock::LeaderTag)
      .Field("GoldenDisplayName", &UserBlock::GoldenDisplayName)
      .Field("profilePictureController", &UserBlock::profilePictureController)
      .Field("Team_icon", &UserBlock::Team_icon)
      .Field("TeamBlock", &UserBlock::TeamBlock)
      .Field("VipTag", &UserBlock::VipTag)
      .Field("FriendTag", &UserBlock::FriendTag);
}

void TopPlayers_LBUserDetail::RightBlock::Describe(Description<RightBlock>& type) {
  type.Field("level", &RightBlock::level).Field("HelpText", &RightBlock::HelpText);
}

void TopPlayers_LBUserDetail::Describe(Description<TopPlayers_LBUserDetail>& type) {
  using Self = TopPlayers_LBUserDetail;
  type.Field("rankblock", &Self::rankblock)
      .Field("userblock", &Self::userblock)
      .Field("rightBlock", &Self::rightBlock)
      .Field("GenderObj", &Self::GenderObj)
      .Field("ThemeChangeAr", &Self::ThemeChangeAr)
      .Field("KickBlockObject", &Self::KickBlockObject)
      .Field("KickBtn", &Self::KickBtn)
      .Field("PromoteBtn", &Self::PromoteBtn)
      .Field("DemoteBtn", &Self::DemoteBtn)
      .Call("OnClick", &Self::OnClick)
      .Call("PromoteBtnClick", &Self::PromoteBtnClick)
      .Call("DemoteBtnClick", &Self::DemoteBtnClick)
      .Call("KickBtnClick", &Self::KickBtnClick);
}

void TopPlayers_LBUserDetail::SetData(const UserPtr& user, int rowIndex, SelectPopup selectPopup) {
  using namespace TeamViews;
  // A row without a player removes its own object, so nothing below has to deal with null.
  if (!user) return Object().Destroy();
  // These three fields are set before the rest, since ShowTeam reads currentPopup, and
  // SetCurrentUser reads CurrentTemplateUser.
  currentPopup = selectPopup;
  index = rowIndex;
  CurrentTemplateUser = user;
  rankblock.Show(index);
  userblock.profilePictureController->SetData(user);
  SetShown(userblock.FriendTag, GameFriendsManager::Instance->IsUserFriend(user->ID));
  SetShown(userblock.VipTag, user->IsVIP);
  ShowName(*user);
  ShowNumber(rightBlock.level, user->ReachLevel);
  ShowNumber(rightBlock.HelpText, user->Help);
  SetShown(GenderObj, !PlayerTexts::IsBlank(user->Gender) && user->Gender != EnumName(Gender::None));
  // Male gives theme 0 and any other value theme 1. The test is needed because some places have no
  // gender icon.
  if (GenderObj) GenderObj->SetTheme(user->Gender != EnumName(Gender::Male));
  SetCurrentUser();
  ShowTeam(*user);
  // A reused row may still have its panel open for the previous player, while its buttons would
  // now act on the new one.
  CloseActions();
}

// Just one of the two name texts is shown. The other must be hidden each time, because the row may
// have shown a player of the other kind before.
void TopPlayers_LBUserDetail::ShowName(const LBUserDetail& user) {
  const bool golden = user.IsPurchasedCookPass;
  TeamViews::ShowText(golden ? userblock.GoldenDisplayName : userblock.DisplayName, ChatWording::Name(user));
  TeamViews::SetShown(userblock.GoldenDisplayName, golden);
  TeamViews::SetShown(userblock.DisplayName, !golden);
}

void TopPlayers_LBUserDetail::ShowTeam(const LBUserDetail& user) {
  using namespace TeamViews;
  // Null if no team is found. It is kept because OnClick uses it later.
  teamdetails = TeamManager::GetTeamDetails(user.TeamID);
  SetShown(userblock.Team_icon, teamdetails != nullptr);
  if (teamdetails) ShowBadge(userblock.Team_icon, teamdetails->TeamIcon);
  const bool hasSlogan = !PlayerTexts::IsBlank(user.Slogan);
  SetShown(userblock.TeamBlock, hasSlogan || teamdetails);
  // In a ranking, the slogan comes first. A player without one shows the team's name, and a player
  // with neither shows the blank slogan.
  if (currentPopup == SelectPopup::LeaderBoardCommonPopup)
    return ShowText(userblock.Slogan,
                    hasSlogan || !teamdetails ? PlayerTexts::InReadersLanguage(user.Slogan) : teamdetails->TeamName);
  if (currentPopup != SelectPopup::AboutJoinTeamPopup || !userblock.LeaderTag) return;
  ShowText(userblock.Slogan, "");
  const bool leads = teamdetails && teamdetails->Leader == user.ID;
  // If a player is both leader and co-leader of the team, the tag says "Leader".
  SetShown(userblock.LeaderTag, leads || (teamdetails && teamdetails->CoLeader == user.ID));
  userblock.LeaderTag->SetTerm(leads ? "Leader" : "Co-Leader");
}

bool TopPlayers_LBUserDetail::IsOwnRow() const {
  // The order matters: the ID is read only after a signed-in, loaded user is confirmed.
  return MyLoginManager::IsLoggedIn() && CurrentUser::IsCurrentUserLoaded() &&
         CurrentUser::User()->ID == CurrentTemplateUser->ID;
}

void TopPlayers_LBUserDetail::SetCurrentUser() { ChangeTheme(IsOwnRow()); }

void TopPlayers_LBUserDetail::ChangeTheme(int themeIndex) {
  for (const Ref<ThemeChanger>& look : ThemeChangeAr) look->SetTheme(themeIndex);
}

void TopPlayers_LBUserDetail::OnClick() {
  if (!CurrentTemplateUser || !TeamActions::IsOnlineElseSay() || !LBPopupManager::THIS) return;
  const bool signedIn = MyLoginManager::IsLoggedIn();
  // Players who aren't signed in see the team if there is one, otherwise the profile.
  if (!signedIn && teamdetails) return AboutJoinTeamPopup::OpenFor(teamdetails);
  if (!signedIn || currentPopup != SelectPopup::AboutJoinTeamPopup)
    return LBPopupManager::THIS->OpenAboutProfilePopup(CurrentTemplateUser);
  // Only the list of members gets this far. A tap on one's own row there does nothing.
  if (!IsOwnRow()) OpenKickPromotePopup();
}

void TopPlayers_LBUserDetail::OpenKickPromotePopup() {
  // Runs before the checks below, so a tap on a member who can't be acted on still closes the
  // panel of another row.
  if (rowWithActions) rowWithActions->CloseActions();
  const TeamPtr team = CurrentTeam::Team();
  const LBUserDetail& member = *CurrentTemplateUser;
  if (!KickBlockObject || !APIHandler::IsLoadedUsersAndTeams() || PlayerTexts::IsBlank(team->TeamID)) return;
  const bool leads = CurrentTeam::I_Am_TeamLeader();
  // The leader can't be acted on, nor can members of other teams, and only a leader or co-leader
  // gets further.
  if (member.ID == team->Leader || member.TeamID != team->TeamID || !(leads || CurrentTeam::I_Am_CoTeamLeader()))
    return;
  // A leader sees Promote and Kick for an ordinary member, and Demote and Kick for the co-leader.
  // A co-leader sees only Kick.
  TeamViews::SetShown(PromoteBtn, leads && team->CoLeader != member.ID);
  TeamViews::SetShown(DemoteBtn, leads && team->CoLeader == member.ID);
  TeamViews::SetShown(KickBtn, true);
  // Stops a motion that is still running on this row and sets the height to 0, from which the new
  // motion grows.
  CloseActions();
  rowWithActions = this;
  KickBlockObject->SetActive(true);
  s = Tween::Sequence(this).SetUnscaled();
  (leads ? AppendLeaderMotion : AppendCoLeaderMotion)(s, *KickBlockObject);
  s.OnComplete([this] { KickBlockObject->SetActive(false); });
}

void TopPlayers_LBUserDetail::CloseActions() {
  if (!KickBlockObject) return;
  // The motion must stop first, or it would go on changing the height that is set below.
  s.Kill();
  KickBlockObject->SetLocalScale({1, 0, 1});
  KickBlockObject->SetActive(false);
}

void TopPlayers_LBUserDetail::PromoteBtnClick() {
  CloseActions();
  LeaderActions::Promote(CurrentTemplateUser);
}

void TopPlayers_LBUserDetail::DemoteBtnClick() {
  CloseActions();
  LeaderActions::Demote(CurrentTemplateUser);
}

void TopPlayers_LBUserDetail::KickBtnClick() {
  CloseActions();
  // The lambda holds its own copy of the member. The row may be refilled while the question is
  // open, and CurrentTemplateUser would then be someone else.
  ConfirmationPopUp::Ask(Terms::Get("teams.remove.ask", {ChatWording::Name(*CurrentTemplateUser)}),
                         {Forever(), [member = CurrentTemplateUser] { LeaderActions::Kick(member); }});
}
