#include "game/social/teams/AboutJoinTeamPopup.h"

#include "engine/cloud/Documents.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/store/SPrefs.h"
#include "game/deeds/TeamChat.h"
#include "game/deeds/TeamDeeds.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/localisation/TextSearch.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/teams/RecyclableAboutJoinTeamMembers.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamMembership.h"
#include "game/social/teams/TeamRequests.h"

REGISTER(AboutJoinTeamPopup);

namespace {

constexpr float kPauseBeforeJoinView = 0.3f;
constexpr float kPauseBeforeRefresh = 0.5f;

bool IsOwnJoinRequest(const MessagePtr& message) {
  return message->Kind() == MessageType::RequestToJoinTeamType && message->UserID == CurrentUser::User()->ID;
}

void JoinFun(const TeamPtr& team) {
  LBPopupManager::THIS->WhichPopupOn(SelectPopup::AboutJoinTeamPopup, false);
  if (AboutJoinTeamPopup::THIS) AboutJoinTeamPopup::THIS->SetData(team);
  TeamActions::ShowLoader(false);
}

}  // namespace

void AboutJoinTeamPopup::Describe(Description<AboutJoinTeamPopup>& type) {
  using Self = AboutJoinTeamPopup;
  type.Base<PopupView>()
      .Field("aboutTeam", &Self::aboutTeam)
      .Field("JoinBtn", &Self::JoinBtn)
      .Field("joinLabel", &Self::joinLabel)
      .Field("RequestingBtn", &Self::RequestingBtn)
      .Field("Loader", &Self::Loader)
      .Field("BtnBlocks", &Self::BtnBlocks)
      .Field("EditBtn", &Self::EditBtn)
      .Field("LeaveBtn", &Self::LeaveBtn)
      .Field("ClearChatBtn", &Self::ClearChatBtn)
      .Field("RecyclableScrollView", &Self::RecyclableScrollView)
      .Call("AboutJoinClick", &Self::AboutJoinClick)
      .Call("LeaveClick", &Self::LeaveClick)
      .Call("ChangeClick", &Self::ChangeClick)
      .Call("ClearChatHistoryClick", &Self::ClearChatHistoryClick);
}

void AboutJoinTeamPopup::OpenFor(const TeamPtr& team, float pause) {
  const Ref<LBPopupManager> router = LBPopupManager::THIS;
  if (!router || !LoadTeamUsersFromFirebase::Instance || PlayerTexts::IsBlank(team->TeamUserIDs)) return;
  TeamActions::ShowLoader(true);
  const auto show = [router, team, pause] { Tween::After(router, pause, [team] { JoinFun(team); }); };
  LoadTeamUsersFromFirebase::Instance->LoadUsersOfTeam(team->TeamID, {router, show});
}

void AboutJoinTeamPopup::OpenForJoining(const TeamPtr& team) {
  if (!TeamActions::IsOnlineElseSay() || !ChatChecks::IsSignedInElseSay()) return;
  if (CurrentUser::User()->TeamID == team->TeamID) return ToastMessageController::Show("It's your Team!");
  if (TeamActions::StillExistsElseSay(*team)) OpenFor(team, kPauseBeforeJoinView);
}

bool AboutJoinTeamPopup::IsSubStringExist(std::string_view fullName, std::string_view substr) {
  return !PlayerTexts::IsBlank(substr) && IsFoundIn(fullName, substr);
}

void AboutJoinTeamPopup::SetData(const TeamPtr& teamdetail) {
  if (!IsRunning() || !teamdetail) return;
  const TeamPtr loaded = AllTeams::GetTeamDetail(teamdetail->TeamID);
  const TeamPtr before = std::exchange(teamDetail, loaded ? loaded : teamdetail);
  const std::vector<UserPtr> listed = std::exchange(members, AllTeams::GetTeamMembers(teamDetail->TeamID));
  // Filling the list closes the buttons that a leader has just opened for a member. So fill it only if the members or
  // the leaders have changed, not for a new score.
  const bool sameRows = RecyclableScrollView->GetItemCount() > 0 && members == listed &&
                        before->Leader == teamDetail->Leader && before->CoLeader == teamDetail->CoLeader;
  if (!sameRows) RecyclableScrollView->InitData(members);
  IsViewTeam = teamDetail->TeamID == CurrentUser::User()->TeamID;
  aboutTeam.Show(*teamDetail);
  SetBtns();
  Loading(members.empty());
  const int mine = ++filling;
  SetUpJoinButton();
  TeamActions::LoadAndRepair(teamDetail, {this, [this, mine](const TeamPtr& team, const std::vector<UserPtr>& found) {
                                            if (mine == filling) ShowRepaired(team, found);
                                          }});
}

void AboutJoinTeamPopup::ShowRepaired(const TeamPtr& team, const std::vector<UserPtr>& repaired) {
  teamDetail = team;
  Loading(false);
  if (repaired != members) RecyclableScrollView->InitData(members = repaired);
  TeamViews::ShowMemberCount(aboutTeam.members, team->Member);
  if (team->Member > 0) return;
  ++filling;
  JoinBtn->SetInteractable(false);
  ToastMessageController::Show("Team has been deleted by Leader!");
  Tween::After(this, animationduration, &AboutJoinTeamPopup::Close);
}

void AboutJoinTeamPopup::SetUpJoinButton() {
  const bool isPrivate = MustAsk();
  joinLabel->SetTerm(isPrivate ? "teams.ask" : "teams.join");
  ShowRequested(false);
  JoinBtn->SetInteractable(!IsViewTeam && !isPrivate);
  if (IsViewTeam || !isPrivate || !ChatHandler::Instance) return;
  // If the chat can't be read, the player may ask as well. A second request changes nothing.
  const auto show = [this, mine = filling](bool, const MessageList& history) {
    if (mine != filling) return;
    ShowRequested(std::ranges::any_of(history, IsOwnJoinRequest));
    JoinBtn->SetInteractable(true);
  };
  ChatHandler::Instance->GetChatHistory(teamDetail->TeamID, {this, show});
}

bool AboutJoinTeamPopup::MustAsk() const { return teamDetail->TeamType == TeamViews::kPrivate; }

void AboutJoinTeamPopup::ShowRequested(bool requested) {
  TeamViews::SetShown(JoinBtn, !requested);
  TeamViews::SetShown(RequestingBtn, requested);
}

void AboutJoinTeamPopup::SetBtns() {
  BtnBlocks[0]->SetActive(!IsViewTeam);
  BtnBlocks[1]->SetActive(IsViewTeam);
  for (const Button* button : {ClearChatBtn, EditBtn})
    TeamViews::SetShown(button, TeamActions::IsLedByPlayer(*teamDetail));
}

void AboutJoinTeamPopup::Loading(bool isActive) { TeamViews::SetShown(Loader, isActive); }

bool AboutJoinTeamPopup::MayJoin() const {
  if (!teamDetail || isJoining || !ChatChecks::IsSignedInElseSay() || !TeamActions::IsOnlineElseSay() ||
      !OwnTeam::IsKnownElseSay())
    return false;
  std::string refusal;
  if (CurrentUser::User()->TeamID == teamDetail->TeamID) {
    refusal = "It's Your team!";
  } else if (TeamDeeds::IsFull(AllTeams::GetTeamMembers(teamDetail->TeamID).size())) {
    refusal = "Team is full!";
  } else if (CurrentUser::User()->ReachLevel < teamDetail->RequiredLevel) {
    refusal = "Your level is not enough for this team!";
  } else if (CurrentUser::User()->ReachLevel < OwnTeam::kUnlockLevel) {
    refusal = Terms::Get("community.locked", {OwnTeam::kUnlockLevel});
  }
  if (!refusal.empty()) ToastMessageController::Show(refusal);
  return refusal.empty();
}

void AboutJoinTeamPopup::AboutJoinClick() {
  if (!MayJoin()) return;
  if (MustAsk()) return RequestToJoin();
  if (!OwnTeam::Find()) return Join();
  LBPopupManager::THIS->WhichPopupOn(SelectPopup::ChangeTeamPopup, false);
  LBPopupManager::THIS->SetDataChangeTeamPopup(teamDetail);
}

void AboutJoinTeamPopup::RequestToJoin() {
  if (OwnTeam::Find()) return ToastMessageController::Show("First You have to Leave Your Current Team");
  ShowRequested(true);
  // The team may admit the player while the game is closed. Because of this mark, the next start then tells the player.
  SPrefs::SetBool(PlayerTexts::kHasAskedTeamKey, true);
  const auto hear = [self = Ref<AboutJoinTeamPopup>(this), mine = filling,
                     teamId = teamDetail->TeamID](const DeedAnswer& answer) {
    if (answer.IsDone()) return TeamRequests::Note(teamId);
    TeamMembership::Explain(TeamMembership::OutcomeOf(answer));
    if (self && mine == self->filling) self->ShowRequested(false);
  };
  Documents::Do(TeamChat::AskToJoin(teamDetail->TeamID)).Then(Forever(), hear);
}

void AboutJoinTeamPopup::Join() {
  using namespace TeamMembership;
  APIHandler::THIS->IsUserLeaveTeam = isJoining = true;
  TeamActions::ShowLoader(true);
  Move(teamDetail->TeamID).Then(Forever(), [self = Ref<AboutJoinTeamPopup>(this)](Outcome outcome) {
    if (!self) return;
    self->isJoining = false;
    TeamActions::ShowLoader(false);
    if (outcome != Outcome::Done) return Explain(outcome);
    self->CloseClick();
    TeamActions::ReturnToCommunity();
    AudioManager::Play(UIAudioClipEnum::TaskComplete);
    ToastMessageController::Show("You Joined the Team");
  });
}

void AboutJoinTeamPopup::LeaveClick() { TeamActions::AskToLeave(); }

void AboutJoinTeamPopup::ChangeClick() { TeamActions::Edit(*this); }

void AboutJoinTeamPopup::ClearChatHistoryClick() { TeamActions::ClearChat(*this); }

void AboutJoinTeamPopup::CloseClick() {
  PopupView::CloseClick();
  IsViewTeam = false;
}

void AboutJoinTeamPopup::OnMyTeamUpdate(const TeamPtr& modifiedTeam) {
  const auto isShown = [this, modifiedTeam] { return teamDetail && teamDetail->TeamID == modifiedTeam->TeamID; };
  if (!isShown()) return;
  Tween::After(this, kPauseBeforeRefresh, [this, isShown, modifiedTeam] {
    if (isShown()) SetData(modifiedTeam);
  });
}

void AboutJoinTeamPopup::OnEnabled() {
  LeaderBoardTeamDelegates::onUpdateTeam.AddWhileEnabled(this, &AboutJoinTeamPopup::OnMyTeamUpdate);
}

void AboutJoinTeamPopup::OnDisabled() {
  Tween::KillAll(this);
  ++filling;
  IsViewTeam = false;
}
