/*
 * Turns requests for a social popup into calls to PopupManager, after checking connection and
 * sign-in or loading data where the popup needs it. WhichPopupOn is the general way in: it can
 * close other popups first, then looks up the name in kRoutes. The community and profile popups
 * have their own routines, which load players and teams before showing anything. Each of the three
 * routines is held in a member, so a new request of the same kind stops the one still waiting.
 */
#include "game/social/community/LBPopupManager.h"

#include "engine/objects/Description.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/profile/NewAboutProfilePopup.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/PopupData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/community/FriendsHooks.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/community/TeamChatGenerator.h"

REGISTER(LBPopupManager);

namespace {

// An empty name means that there is nothing to show, as for LeaderBoardCommonPopup and None.
// OffAllPopups relies on this: it asks for None just to get the other popups closed.
struct Route {
  std::string_view popup;
  bool kept = false;
};

// The popup for each value of SelectPopup, in the same order. `kept` popups stay in memory after closing.
constexpr Route kRoutes[] = {{"ChangeTeamPopup"},
                             {"EditProfilePopup"},
                             {"LBInfoPopup"},
                             {"ChooseStickerPopup"},
                             {"AboutJoinTeamPopup", true},
                             {"AboutLeaveTeamPopup"},
                             {"TeamBadgePopup"},
                             {"LeaveTeamPopup"},
                             {"AboutUserPopup"},
                             {"LifeSendGetManager"},
                             {},
                             {"ClearChatPopup"},
                             {"CommunityPopupCotroller", true},
                             {"GameFriendChatPopUpController", true},
                             {}};
// None has to stay the last value of the enum. The check catches a missing or surplus row, but not
// two rows in the wrong order.
static_assert(std::size(kRoutes) == size_t(SelectPopup::None) + 1);

constexpr float kPauseBeforeClosing = 0.01f;
constexpr float kPauseBetweenClosings = 0.2f;
constexpr float kPauseAfterLoading = 0.1f;

}  // namespace

void LBPopupManager::PopupData::Describe(Description<PopupData>& type) {
  type.Field("selectPopup", &PopupData::selectPopup);
}

// Relies on OnCreated having set THIS by the time Spawn returns.
LBPopupManager& LBPopupManager::GetOrCreate() {
  if (!THIS) GameObject::Spawn(TeamChatGenerator::kModulePath);
  return *THIS;
}

void LBPopupManager::Describe(Description<LBPopupManager>& type) {
  type.Inject(&LBPopupManager::_popupManager)
      .Field("PopupList", &LBPopupManager::PopupList)
      .Call("MailBoxPanelOn", &LBPopupManager::MailBoxPanelOn)
      .Call("EditProfileOn", &LBPopupManager::EditProfileOn)
      .Call("CommunityPopupClick", &LBPopupManager::CommunityPopupClick)
      .Call("TeamIconClick", &LBPopupManager::TeamIconClick)
      .Call("i_BtnClick", &LBPopupManager::i_BtnClick)
      .Call("OffAllPopups", &LBPopupManager::OffAllPopups);
}

// A second call while popups are still closing replaces the first, whose popup is then not shown.
// currentPopupOpen changes at once, before the popup appears.
void LBPopupManager::WhichPopupOn(SelectPopup selectPopup, bool IsoffOtherPopup) {
  currentPopupOpen = selectPopup;
  popupRoutine.Stop();
  popupRoutine = Run(Switch(selectPopup, IsoffOtherPopup));
}

// With three popups open and a PopupList of five, this waits 0.01 seconds, closes two popups with
// 0.2 seconds after each, and shows the new one after about 0.41 seconds. The limit on rounds ends
// the loop even if the number of active popups does not fall. An empty PopupList closes nothing.
Routine LBPopupManager::Switch(SelectPopup selectPopup, bool IsoffOtherPopup) {
  if (IsoffOtherPopup) {
    co_await Seconds(kPauseBeforeClosing);
    for (size_t round = 0; round < PopupList.size() && _popupManager->ActivePopups() > 1; ++round) {
      _popupManager->HideActivePopup();
      co_await Seconds(kPauseBetweenClosings);
    }
  }
  ShowHideOperation(selectPopup, true);
}

void LBPopupManager::ShowHideOperation(SelectPopup selectPopup, bool IsOn) {
  const Route& route = kRoutes[size_t(selectPopup)];
  if (IsOn && !route.popup.empty()) _popupManager->Show(route.popup, {.IsForReserve = route.kept});
}

// Without an APIHandler this returns false and shows no toast. A missing connection is reported
// before a missing sign-in. A blank saved user ID counts as not signed in.
bool LBPopupManager::IsValidOperation() const {
  if (!APIHandler::THIS) return false;
  const bool online = InternetChecker::IsConnectedtoInternet();
  if (online && MyLoginManager::IsLoggedIn() && !PlayerTexts::IsBlank(SPrefs::GetString(DBKeys::Login_UserID)))
    return true;
  ToastMessageController::Show(online ? "Please log-In first!" : "Please Check Your Internet Connection!");
  return false;
}

void LBPopupManager::MailBoxPanelOn() {
  if (!IsValidOperation()) return;
  if (!FirebaseInit::IsInitSuccess()) return ToastMessageController::Show("Please wait for sometime...");
  WhichPopupOn(SelectPopup::InboxPopup, true);
}

void LBPopupManager::EditProfileOn() {
  if (!IsValidOperation()) return;
  if (!FirebaseInit::IsInitSuccess()) return ToastMessageController::Show("Please wait!");
  WhichPopupOn(SelectPopup::EditProfilePopup, true);
}

// Does not use IsValidOperation, so a signed-out player can open the community too. A repeated
// click starts the wait again instead of showing the popup twice.
void LBPopupManager::CommunityPopupClick() {
  DebugClass::DebugErrorMessage("CommunityPopupClick");
  if (!APIHandler::THIS) return;
  if (InternetChecker::IsInternetOff()) return InternetChecker::Instance->ShowNoInternetPopup();
  FriendsHooks::HideRequestNotice();
  WaitForLeaderBoardRoutine.Stop();
  WaitForLeaderBoardRoutine = Run(LoadAndShowCommunity());
}

Routine LBPopupManager::LoadAndShowCommunity() {
  co_await APIHandler::THIS->LoadUserAndTeamsIfNotLoaded(true);
  co_await Seconds(kPauseAfterLoading);
  // Calls ShowHideOperation directly, so other popups stay open and currentPopupOpen keeps its
  // value.
  ShowHideOperation(SelectPopup::CommunityPopup, true);
}

void LBPopupManager::OpenAboutProfilePopup(UserPtr user) {
  if (!IsValidOperation()) return;
  aboutProfileIE.Stop();
  aboutProfileIE = Run(LoadAndShowProfile(std::move(user)));
}

Routine LBPopupManager::LoadAndShowProfile(UserPtr user) {
  // Also loads again if the user in memory is not the one whose ID is saved, for example after a
  // change of account. The first test guards the second: CurrentUser is read here only when the
  // data is loaded.
  if (!APIHandler::IsLoadedUsersAndTeams() || CurrentUser::User()->ID != SPrefs::GetString(DBKeys::Login_UserID)) {
    const Promise<> loaded;
    // The callback holds its own copy of the promise, so it can still arrive after a newer request
    // has stopped this routine.
    APIHandler::THIS->LoadAllUser({Forever(), [loaded] { loaded.Resolve(); }});
    co_await loaded;
    co_await UnscaledSeconds(kPauseAfterLoading);
  }
  // Done after loading, because the fallback needs the player's own record.
  if (!user || PlayerTexts::IsBlank(user->ID) || user->ID == GlobalVariable::GuestID) user = CurrentUser::User();
  // The callback carries no result here, so the data is checked again to find out whether loading
  // worked.
  if (!APIHandler::IsLoadedUsersAndTeams() || user->ID.empty()) co_return CloudErrors::ShowToast(CloudResult::Offline);
  // A player who is not in AllUsers gets no popup and no message.
  if (!AllUsers::GetUserDetail(user->ID)) co_return;
  // Update the player's record before the profile is shown: the level may have risen since.
  UserManager::UpdatedUserIfRequire();
  if (auto* const popup = _popupManager->Show<NewAboutProfilePopup>({.IsForReserve = true})) popup->OpenPopup(user);
}

TeamPtr LBPopupManager::GetCurrentTeamDetails() const { return OwnTeam::Find(); }

void LBPopupManager::TeamIconClick() {
  const TeamPtr team = GetCurrentTeamDetails();
  if (!team) return ToastMessageController::Show("Please create or join the team!");
  WhichPopupOn(SelectPopup::AboutLeaveTeamPopup, false);
  SetDataAboutLeaveTeamPopup(team);
}
