#include "game/services/accounts/teams/InitializeUserData.h"

#include "engine/objects/Description.h"
#include "engine/time/Promise.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"

REGISTER(InitializeUserData);

namespace {

bool IsOwnTeamThere() {
  const std::string& team = CurrentUser::User()->TeamID;
  return PlayerTexts::IsBlank(team) || AllTeams::GetTeamDetail(team);
}

}  // namespace

void InitializeUserData::OnStart() { Run(Load()); }

// Repeats the load until it succeeds, because the network or the server may come back long after the game has started.
// If the game restarts meanwhile, APIHandler::THIS is null and this ends.
Routine InitializeUserData::Load() {
  constexpr double kRest = 3;
  while (APIHandler::THIS) {
    const Promise<bool> answer;
    // Don't show the loader. On a slow network it would keep the player from starting the next level.
    APIHandler::THIS->LoadAllUser({Forever(), [answer](bool loaded) { answer.Resolve(loaded); }},
                                  /*canShowLoading=*/false);
    const bool isLoaded = co_await answer == true && !CurrentUser::IsAwaited();
    UserDataLoaded.Raise(isLoaded);
    if (isLoaded && IsOwnTeamThere()) co_return;
    // The player's team is missing. Either it could not be read, or it no longer exists. Loading the player's record
    // again finds out which.
    if (isLoaded) UserManager::CreateOrUpdateCurrentUserDetails();
    if (!InternetChecker::IsInternetOff()) co_await UnscaledSeconds(kRest);
    co_await While(&InternetChecker::IsInternetOff);
    if (!isLoaded && APIHandler::THIS) co_await APIHandler::THIS->ServerAnswers();
  }
}
