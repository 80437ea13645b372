#include "game/services/accounts/players/CurrentUser.h"

#include "engine/objects/PerApp.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"

namespace {

PerApp<UserPtr> heldUser;

}  // namespace

UserPtr CurrentUser::User() {
  if (!*heldUser) *heldUser = std::make_shared<LBUserDetail>();
  // Players without an account have no record that follows their level. The list of teams needs the level, to show
  // which teams they could join.
  if ((*heldUser)->ID.empty()) (*heldUser)->ReachLevel = SPrefs::GetInt(DBKeys::Level);
  return *heldUser;
}

void CurrentUser::SetUser(UserPtr user) { *heldUser = std::move(user); }

bool CurrentUser::IsInitialize() { return *heldUser != nullptr; }

bool CurrentUser::IsCurrentUserLoaded() { return IsInitialize() && !PlayerTexts::IsBlank(User()->ID); }

bool CurrentUser::IsAwaited() {
  return MyLoginManager::IsLoggedIn() &&
         (!IsCurrentUserLoaded() || User()->ID != SPrefs::GetString(DBKeys::Login_UserID));
}

void CurrentUser::SetCurrentUser(UserPtr record) {
  if (InternetChecker::IsInternetOff()) return;
  record->Country = GameUtilities::GetCurrentCountry();
  SetUser(std::move(record));
}

void CurrentUser::Initialize() {
  SetUser(std::make_shared<LBUserDetail>());
  User()->Country = GameUtilities::GetCurrentCountry();
}
