#include "game/liveops/teamevents/TeamEventEntry.h"

#include <algorithm>
#include <set>

#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Terms.h"
#include "game/core/app/SceneNames.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/screens/MiniLoginPopup.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/messages/ConfirmationPopUp.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/OwnTeam.h"

namespace {

// The ids of all players whose public records were requested with success. Players who have deleted their account are
// in it too, although they have no record any more.
PerApp<std::set<std::string>> askedPlayers;

}  // namespace

std::string TeamEventEntry::OwnId() { return SPrefs::GetString(DBKeys::Login_UserID); }

std::string TeamEventEntry::OwnTeamId() { return SPrefs::GetString(PlayerTexts::kTeamIdKey); }

Promise<bool> TeamEventEntry::ReadPlayers(std::vector<std::string> ids, DateTime since) {
  const Ref<LoadTeamUsersFromFirebase> loader = LoadTeamUsersFromFirebase::Instance;
  if (!loader) return Promise<bool>::Done(false);
  // This device knows more of its own player than the database does.
  std::erase(ids, OwnId());
  const auto read = Promise<bool>::OwnedBy(loader);
  const auto finish = [read, ids, since](bool areAllRead) {
    for (const std::string& id : areAllRead ? ids : std::vector<std::string>()) {
      askedPlayers->insert(id);
      // If the record is still the old one, the player has deleted the account since.
      const UserPtr player = AllUsers::GetUserDetail(id);
      if (player && player->ReadAt < since.Ticks()) AllUsers::Users().erase(id);
    }
    read.Resolve(areAllRead);
  };
  loader->LoadUsersData(ids, {Forever(), finish}, since);
  return read;
}

Promise<> TeamEventEntry::LoadPlayersAndTeams() {
  if (!APIHandler::THIS) return Promise<>::Done();
  const auto loaded = Promise<>::OwnedBy(APIHandler::THIS);
  APIHandler::THIS->LoadAllUser({Forever(), [loaded] { loaded.Resolve(); }});
  return loaded;
}

Routine TeamEventEntry::LoadQuietly(std::string team, std::vector<std::string> mates, DateTime since) {
  constexpr double kSecondsBetweenTries = 5;
  while (true) {
    // The player may have started the game offline. The mates are loaded as soon as there is a network.
    co_await While([] { return Scenes::Active().Name() != SceneNames::kMain || InternetChecker::IsInternetOff(); });
    if (!team.empty()) co_await AllTeams::GetOrRead(team);
    std::vector<std::string> ids = LoadTeamUsersFromFirebase::GetUsersOfTeam(team);
    ids.insert(ids.end(), mates.begin(), mates.end());
    const bool areRead = (co_await ReadPlayers(ids, since)).value_or(false);
    if (!APIHandler::THIS) co_return;
    co_await APIHandler::THIS->LoadUserAndTeamsIfNotLoaded(false);
    // Another event may have started this load. APIHandler::THIS becomes null if the game restarts meanwhile.
    co_await While([] { return APIHandler::THIS && APIHandler::THIS->isUserAndTeamLoading; });
    if (!APIHandler::THIS || (areRead && AreMatesLoaded())) co_return;
    co_await UnscaledSeconds(kSecondsBetweenTries);
    if (APIHandler::THIS) co_await APIHandler::THIS->ServerAnswers();
  }
}

bool TeamEventEntry::AreMatesLoaded(const std::vector<std::string>& formerMates, DateTime since) {
  const Ref<LoadTeamUsersFromFirebase> loader = LoadTeamUsersFromFirebase::Instance;
  const auto isKnown = [since](const std::string& id) {
    const UserPtr player = AllUsers::GetUserDetail(id);
    return player ? player->ReadAt >= since.Ticks() || id == OwnId() : askedPlayers->contains(id);
  };
  return APIHandler::IsLoadedUsersAndTeams() && loader && loader->IsUsersOfTeamsDataLoaded &&
         std::ranges::all_of(formerMates, isKnown);
}

bool TeamEventEntry::IsGone(const std::string& formerMate) {
  return askedPlayers->contains(formerMate) && !AllUsers::GetUserDetail(formerMate);
}

bool TeamEventEntry::HasTeam() {
  return GameUtilities::IsLoggedIn() && !PlayerTexts::IsBlank(CurrentUser::User()->TeamID);
}

bool TeamEventEntry::HasTeamOf(int members) {
  const TeamPtr team = HasTeam() ? OwnTeam::Find() : nullptr;
  if (!team) return false;
  CurrentTeam::UpdateTeam();
  return team->Member >= members;
}

void TeamEventEntry::OpenSignIn() {
  if (auto* const login = PopupManager::Instance->Show<MiniLoginPopup>()) login->ShowEventsTitle();
}

void TeamEventEntry::OpenTeams() {
  if (LBPopupManager::THIS) LBPopupManager::THIS->CommunityPopupClick();
}

void TeamEventEntry::AskToSignIn() {
  ToastMessageController::Show("Please log-In first!");
  OpenSignIn();
}

void TeamEventEntry::AskToJoinTeam() {
  if (!OwnTeam::IsKnownElseSay()) return;
  ToastMessageController::Show("Please join the team!");
  OpenTeams();
}

void TeamEventEntry::SayTeamTooSmall(std::string_view title, std::string_view text, int members, Callback<> onOk) {
  if (ConfirmationPopUp* const notice = PopupManager::Instance->Show<ConfirmationPopUp>()) {
    notice->Init(Terms::Get(title), Terms::Get(text, {members}), std::move(onOk), true);
  }
}
