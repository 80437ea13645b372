#include "game/social/teams/TeamActions.h"

#include <climits>

#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "game/core/app/SceneNames.h"
#include "game/deeds/TeamDeeds.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/teams/EditTeamPopup.h"
#include "game/social/teams/TeamManager.h"
#include "game/social/teams/TeamMembership.h"

namespace TeamActions {
namespace {

void Recount(TeamDetail& team, const std::vector<UserPtr>& members) {
  int64_t score = 0;
  std::vector<std::string> ids;
  for (const UserPtr& member : members) {
    score += std::max(member->ReachLevel, 0);
    ids.push_back(member->ID);
  }
  team.Member = int(members.size());
  team.TeamScore = int(std::min<int64_t>(score, INT_MAX));
  if (PlayerTexts::SplitIds(team.TeamUserIDs).size() != ids.size()) team.TeamUserIDs = Strings::Join(ids, ",");
}

// Leaves out the members beyond the maximum, as TeamDeeds::Repair does in the database.
void LeaveOutExtraMembers(std::vector<UserPtr>& members) {
  for (size_t place = members.size(); place-- > TeamDeeds::kMaxMembers;) {
    if (members[place]->ID != CurrentUser::User()->ID) members.erase(members.begin() + place);
  }
}

}  // namespace

bool IsOnlineElseSay() { return MyLoginManager::IsOnlineElseSay(); }

bool StillExistsElseSay(const TeamDetail& team) {
  const TeamPtr stored = AllTeams::GetTeamDetail(team.TeamID);
  if (stored && !stored->TeamUserIDs.empty()) return true;
  TeamMembership::Explain(TeamMembership::Outcome::Gone);
  return false;
}

bool AreListsLive() {
  return TeamManager::CanReachTeams() && APIHandler::IsLoadedUsersAndTeams() &&
         Scenes::Active().Name() == SceneNames::kMain;
}

bool IsLedByPlayer(const TeamDetail& team) { return !team.Leader.empty() && team.Leader == CurrentUser::User()->ID; }

void ShowLoader(bool shown) {
  ProcessInputBlocker* const loader = ProcessInputBlocker::Instance;
  if (loader) shown ? loader->OpenProcessLoader(1) : loader->CloseProcessLoader();
}

void OpenChatTab() {
  // If the popup is closed, it chooses its tab when it is opened again.
  CommunityPopupCotroller* const community = CommunityPopupCotroller::THIS;
  if (community && community->IsRunning()) community->ChatButtonClick();
}

void ReturnToCommunity() {
  if (LBPopupManager::THIS) LBPopupManager::THIS->WhichPopupOn(SelectPopup::CommunityPopup, true);
  if (!CurrentUser::User()->TeamID.empty()) return OpenChatTab();
  CommunityPopupCotroller* const community = CommunityPopupCotroller::THIS;
  if (community && community->IsRunning()) community->CreateButtonClick();
}

void AskToLeave() {
  if (IsOnlineElseSay() && LBPopupManager::THIS) LBPopupManager::THIS->WhichPopupOn(SelectPopup::LeaveTeamPopup, false);
}

void Edit(PopupView& from) {
  if (!IsOnlineElseSay() || !CurrentTeam::I_Am_TeamLeader() || from.GamePopup::IsClosing()) return;
  from.CloseClick();
  from.PopupManager->Show<EditTeamPopup>();
}

void ClearChat(PopupView& from) {
  if (!IsOnlineElseSay() || from.GamePopup::IsClosing()) return;
  if (PlayerTexts::IsBlank(CurrentUser::User()->TeamID)) return ToastMessageController::Show("Please Check your team!");
  if (!CurrentTeam::I_Am_TeamLeader()) return;
  from.CloseClick();
  if (!LBPopupManager::THIS) return CurrentTeam_ChatManager::DeleteChatTypeAllMessages();
  LBPopupManager::THIS->WhichPopupOn(SelectPopup::ClearChatPopup, false);
}

void LoadAndRepair(const TeamPtr& team, Callback<const TeamPtr&, const std::vector<UserPtr>&> repaired) {
  const auto repair = [team, repaired](bool allRead) {
    if (!allRead || !repaired || !APIHandler::IsLoadedUsersAndTeams()) return;
    const TeamPtr newest = AllTeams::GetTeamDetail(team->TeamID);
    // The team has changed while its members were being read. Start again with its new list.
    if (newest && newest != team) return LoadAndRepair(newest, repaired);
    std::vector<UserPtr> members = AllTeams::GetTeamMembers(team->TeamID);
    const bool hasLeader = std::ranges::count(members, team->Leader, &LBUserDetail::ID) > 0;
    const int storedScore = team->TeamScore;
    Recount(*team, members);
    const bool isRight = hasLeader && team->TeamScore == storedScore && members.size() <= TeamDeeds::kMaxMembers;
    if (!isRight && !members.empty() && MyLoginManager::IsLoggedIn())
      CloudErrors::LogIfFailed(TeamManager::Repair(team->TeamID), "a team that is not right");
    LeaveOutExtraMembers(members);
    repaired(team, members);
  };
  LoadTeamUsersFromFirebase::AwaitUsersData(TeamMembership::IdsOf(*team)).Then(Forever(), repair);
}

}  // namespace TeamActions
