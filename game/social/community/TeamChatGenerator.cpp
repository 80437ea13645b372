#include "game/social/community/TeamChatGenerator.h"

#include "engine/cloud/Documents.h"
#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/InitializeUserData.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/TeamChatNews.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/community/FriendsHooks.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/LeaderBoardNewPopupController.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/community/TeamsProvider.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamRequests.h"

REGISTER(TeamChatGenerator);

namespace {

constexpr char kModuleMadeLine[] = "---------------CommunityPopup active";
// The popup with the rankings.
constexpr char kRankingWindow[] = "LeaderBoardPopup";
// Holds "<team>:leader" or "<team>:member": the player's role in the team when the game last checked it.
constexpr char kOfficeKey[] = "TeamOffice";

// Loads players and teams. If they are already being loaded, waits for that.
Routine LoadPlayersAndTeams() {
  co_await APIHandler::THIS->LoadUserAndTeamsIfNotLoaded_UsingTask(true);
  co_await While([] { return APIHandler::THIS && APIHandler::THIS->isUserAndTeamLoading; });
}

// Tells the player on the main screen that they now lead the team. The last leader may have left while the player was
// away, and only the leader can accept requests to join.
void TellNewLeader(const TeamDetail& team) {
  const std::string member = team.TeamID + ":member";
  const std::string office = TeamActions::IsLedByPlayer(team) ? team.TeamID + ":leader" : member;
  const std::string before = SPrefs::GetString(kOfficeKey);
  if (office == before) return;
  SPrefs::SetString(kOfficeKey, office);
  if (office != member && before == member) TeamsProvider::SayAtHome(Terms::Get("teams.leadsNow"));
}

// Adds the chats of the invented players to the device's own database. Their last messages are a few minutes old at
// that time. So call this only when the player can read the chats. Otherwise a newcomer would find that nobody has
// written for days.
void AddSeedChats() { Documents::AddSeeds("talk"); }

}  // namespace

void TeamChatGenerator::Describe(Description<TeamChatGenerator>& type) {
  using Self = TeamChatGenerator;
  type.Inject(&Self::_popupManager)
      .Field("ResourcePath", &Self::ResourcePath)
      .Field("GenerateCallback", &Self::GenerateCallback)
      .Field("TeamsBadgeOnMainScene", &Self::TeamsBadgeOnMainScene)
      .Field("MailIndicator", &Self::MailIndicator)
      .Field("InboxLivesCountTextAr", &Self::InboxLivesCountTextAr)
      .Field("UnlockedLevelNumber", &Self::UnlockedLevelNumber)
      .Call("LeaderBoardCommonClick", &Self::LeaderBoardCommonClick)
      .Call("RankingClick", &Self::RankingClick)
      .Call("GenerateTeamsAndPlayersPop", &Self::GenerateTeamsAndPlayersPop)
      .Call("NewLeaderBoardClick", &Self::NewLeaderBoardClick)
      .Call("MailBoxPanelOn", &Self::MailBoxPanelOn)
      .Call("EditProfileOn", &Self::EditProfileOn)
      .Call("UpdateTeamIcon", &Self::UpdateTeamIcon);
}

void TeamChatGenerator::OnCreated() {
  instance = this;
  // While the player is on the main screen, a team's leader may accept or remove them, or choose another badge.
  const auto refresh = [this](const auto&) {
    OwnTeam::Refresh();
    UpdateTeamIcon();
  };
  LeaderBoardUserDelegates::onUpdateUser.Add(this, refresh);
  LeaderBoardTeamDelegates::onUpdateTeam.Add(this, refresh);
  InitializeUserData::UserDataLoaded.Add(this, refresh);
  GameDelegates::onUserProfileChange.Add(this, [this] {
    if (MyLoginManager::IsLoggedIn()) return;
    SetInboxLivesCount(0);
    UpdateTeamIcon();
  });
}

void TeamChatGenerator::OnStart() {
  if (MyDB::GetIntData(DBKeys::Level) < UnlockedLevelNumber) return ButtonState(false);
  AddSeedChats();
  RunAlways(StartModule());
}

Routine TeamChatGenerator::StartModule() {
  co_await GenerateTeamChatInScene();
  GenerateCallback.Raise();
  SetInboxLivesCount(SPrefs::GetInt(DBKeys::InboxLivesKey));
  UpdateTeamIcon();
}

Routine TeamChatGenerator::GenerateTeamChatInScene(Callback<GameObject&> created) {
  const auto loading = Assets::LoadLater<Template>(ResourcePath);
  const TemplatePtr source = (co_await loading).value_or(nullptr);
  // Another call may have created the team module while this one was loading the template.
  if (source && !LBPopupManager::THIS) created(source->Spawn());
}

Routine TeamChatGenerator::EnsureModule() {
  AddSeedChats();
  if (LBPopupManager::THIS) co_return;
  co_await GenerateTeamChatInScene();
  DebugClass::DebugErrorMessage(kModuleMadeLine);
}

void TeamChatGenerator::LeaderBoardCommonClick() {
  if (!APIHandler::THIS) return;
  if (InternetChecker::IsInternetOff()) {
    InternetChecker::Instance->ShowNoInternetPopup();
    return FriendsHooks::HideRequestNotice();
  }
  if (SPrefs::GetString(DBKeys::Login_UserID).empty())
    SPrefs::SetString(DBKeys::Login_UserID, SPrefs::GetString(DBKeys::UserUniqueIDForDataSave));
  routine.Stop();
  if (!firstWait) firstWait = RunAlways(WaitForOn({this, [this] { routine = RunAlways(WaitForCommunityOn()); }}));
}

Routine TeamChatGenerator::WaitForOn(Callback<> callback) {
  constexpr float kLongestLoader = 5;
  constexpr float kFirstPause = 0.5f;
  constexpr float kLastPause = 0.01f;
  if (!IsLoadingOnce) {
    ProcessInputBlocker::Instance->OpenProcessLoaderSometime(1, kLongestLoader);
    co_await UnscaledSeconds(kFirstPause);
  }
  co_await LoadPlayersAndTeams();
  if (!IsLoadingOnce) {
    // LoadPlayersAndTeams has closed the loader. Open it again for the pause, so that the player cannot open anything
    // else.
    ProcessInputBlocker::Instance->OpenProcessLoader(1);
    co_await UnscaledSeconds(kFirstPause + kLastPause);
  }
  IsLoadingOnce = true;
  ProcessInputBlocker::Instance->CloseProcessLoader();
  callback();
}

Routine TeamChatGenerator::WaitForCommunityOn() {
  co_await EnsureModule();
  _popupManager->Show<CommunityPopupCotroller>({.IsForReserve = true});
  FriendsHooks::HideRequestNotice();
  UpdateTeamIcon();
}

void TeamChatGenerator::RankingClick() {
  // Below this level the rankings cannot be open, so NewLeaderBoardClick only says that they are locked.
  if (MyDB::GetIntData(DBKeys::Level) < UnlockedLevelNumber) return NewLeaderBoardClick();
  const auto open = [this] {
    if (InternetChecker::IsConnectedtoInternet()) _popupManager->Show(kRankingWindow, {.IsForReserve = true});
    GenerateTeamsAndPlayersPop();
  };
  ServerClockPort::Get().CheckForTimeMismatchAndOpenPopUpIfMismatch({this, open}, false);
}

void TeamChatGenerator::GenerateTeamsAndPlayersPop() {
  if (!APIHandler::THIS) return;
  if (!InternetChecker::IsConnectedtoInternet())
    return ToastMessageController::Show("Please Check Your Internet Connection!");
  rankingRoutine.Stop();
  rankingRoutine = RunAlways(WaitForLeaderBoardOn());
}

Routine TeamChatGenerator::WaitForLeaderBoardOn() {
  constexpr float kPauseAfterLoad = 1;
  constexpr float kPauseBeforeBadge = 0.2f;
  co_await EnsureModule();
  if (!APIHandler::IsLoadedUsersAndTeams()) {
    co_await LoadPlayersAndTeams();
    DebugClass::DebugErrorMessage(kModuleMadeLine);
    // The rankings were opened before their data had loaded. Fill their lists now.
    if (LeaderBoardNewPopupController::instance && APIHandler::IsLoadedUsersAndTeams()) NewLeaderBoardClick();
    co_await Seconds(kPauseAfterLoad);
  } else if (LeaderBoardNewPopupController::instance) {
    NewLeaderBoardClick();
  }
  if (InternetChecker::IsInternetOff()) co_return InternetChecker::Instance->ShowNoInternetPopup();
  co_await Seconds(kPauseBeforeBadge);
  UpdateTeamIcon();
}

void TeamChatGenerator::NewLeaderBoardClick() {
  const auto open = [] {
    if (!LeaderBoardNewPopupController::instance) return ToastMessageController::Show(kLockedTerm);
    LeaderBoardNewPopupController::instance->OpenPopup();
  };
  ServerClockPort::Get().CheckForTimeMismatchAndOpenPopUpIfMismatch({this, open}, false);
}

void TeamChatGenerator::MailBoxPanelOn() {
  if (!MyLoginManager::IsLoggedIn()) return ToastMessageController::Show("Please log-In first!");
  // Don't check the level. Players can ask the global chat for lives before the teams unlock, and the lives wait in the
  // mailbox. LBPopupManager exists once they have opened the community popup.
  if (!LBPopupManager::THIS) return ToastMessageController::Show(kLockedTerm);
  LBPopupManager::THIS->MailBoxPanelOn();
}

void TeamChatGenerator::EditProfileOn() {
  if (!MyLoginManager::IsLoggedIn()) return void(_popupManager->Show("OfflineEditProfilePopup"));
  editRoutine.Stop();
  editRoutine = RunAlways(WaitForOnEditProfileData());
}

Routine TeamChatGenerator::WaitForOnEditProfileData() {
  if (!APIHandler::IsLoadedUsersAndTeams()) co_await LoadPlayersAndTeams();
  _popupManager->Show("EditProfilePopup");
}

void TeamChatGenerator::SetInboxLivesCount(int count) {
  if (!MyLoginManager::IsLoggedIn()) {
    SPrefs::DeleteKey(DBKeys::InboxLivesKey);
    return ButtonState(false);
  }
  SPrefs::SetInt(DBKeys::InboxLivesKey, count);
  ShowCount(Concat(count), count > 0);
}

void TeamChatGenerator::ButtonState(bool state) {
  if (!state) ShowCount("-", false);
}

void TeamChatGenerator::ShowCount(std::string_view count, bool anyMail) {
  for (const Ref<Text>& counter : InboxLivesCountTextAr) {
    if (counter) counter->SetPlain(count);
  }
  if (MailIndicator) MailIndicator->SetActive(anyMail);
  OnWaitingLivesChanged.Raise();
}

void TeamChatGenerator::UpdateTeamIcon() {
  TeamChatNews::Follow(MyLoginManager::IsLoggedIn() ? SPrefs::GetString(PlayerTexts::kTeamIdKey) : "");
  TeamRequests::Follow();
  Image* const badge = TeamsBadgeOnMainScene;
  if (!badge || !APIHandler::THIS) return;
  if (APIHandler::IsLoadedUsersAndTeams()) {
    if (const TeamPtr team = OwnTeam::Find()) {
      SPrefs::SetInt(DBKeys::TeamIconKey, team->TeamIcon);
      TellNewLeader(*team);
    } else if (OwnTeam::IsKnown()) {
      SPrefs::DeleteKey(DBKeys::TeamIconKey);
    }
  }
  badge->SetOverride(APIHandler::THIS->teamModuleScriptable->GetTeamIcon(SPrefs::GetInt(DBKeys::TeamIconKey)));
}
