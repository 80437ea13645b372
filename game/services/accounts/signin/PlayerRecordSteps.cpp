#include "game/services/accounts/signin/PlayerRecordSteps.h"

#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/teams/APIHandler.h"

namespace {

Callback<bool> Resolving(const Promise<bool>& promise) {
  return {Forever(), [promise](bool hasWorked) { promise.Resolve(hasWorked); }};
}

}  // namespace

Promise<bool> PlayerRecordSteps::LoadOrUpdate() {
  if (CurrentUser::User() && CurrentUser::User()->ID == SPrefs::GetString(DBKeys::Login_UserID)) {
    UserManager::UpdatedUserIfRequire();
    return Promise<bool>::Done(true);
  }
  const Promise<bool> loaded;
  UserManager::CreateOrUpdateCurrentUserDetails(Resolving(loaded));
  return loaded;
}

Promise<bool> PlayerRecordSteps::Delete(const std::string& id) {
  const Promise<bool> deleted;
  UserManager::DeleteUserRecord(id, Resolving(deleted));
  return deleted;
}

void PlayerRecordSteps::TakePhotoChoice() {
  if (APIHandler::THIS && CurrentUser::User())
    CurrentUser::User()->IsSelectFBPhoto = SPrefs::GetBool(DBKeys::IsSelectFBPhoto);
}

std::optional<std::string> PlayerRecordSteps::SocialIdOf(const std::string& id) {
  const UserPtr user = APIHandler::IsLoadedUsersAndTeams() ? AllUsers::GetUserDetail(id) : nullptr;
  return user ? std::optional(user->FBUserID) : std::nullopt;
}

std::string PlayerRecordSteps::DevelopersUserId() { return APIHandler::THIS ? APIHandler::THIS->TempUserId : ""; }
