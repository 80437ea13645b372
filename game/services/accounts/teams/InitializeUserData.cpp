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

// Until it has succeeded: a phone may find its network long after the game has begun, and the server its feet.
// Meanwhile the game may begin anew.
Routine InitializeUserData::Load() {
  constexpr double kRest = 3;
  while (APIHandler::THIS) {
    const Promise<bool> answer;
    // Without the loader: on a slow line it would keep the player from his next level.
    APIHandler::THIS->LoadAllUser({Forever(), [answer](bool loaded) { answer.Resolve(loaded); }},
                                  /*canShowLoading=*/false);
    const bool isLoaded = co_await answer == true && !CurrentUser::IsAwaited();
    UserDataLoaded.Raise(isLoaded);
    if (isLoaded && IsOwnTeamThere()) co_return;
    // Its read may have failed, or it may be gone.
    if (isLoaded) UserManager::CreateOrUpdateCurrentUserDetails();
    if (!InternetChecker::IsInternetOff()) co_await UnscaledSeconds(kRest);
    co_await While(&InternetChecker::IsInternetOff);
    if (!isLoaded && APIHandler::THIS) co_await APIHandler::THIS->ServerAnswers();
  }
}
