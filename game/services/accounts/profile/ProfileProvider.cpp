/*
 * Answers the calls of ProfilePort from the records in CurrentUser and AllUsers and the pictures
 * in APIHandler. It also starts the load of the signed-in player's record and keeps it going until
 * the record is there. Calls that need loaded data return an empty result or do nothing before
 * that. The drawing itself is left to ProfilePictureController on the given view.
 */
#include "game/services/accounts/profile/ProfileProvider.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Promise.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"

namespace {

// Loads the signed-in player's record. Repeats the load until it succeeds, because the network or the server may come
// back while the player stays on the main screen. Otherwise no friend request would arrive before the next level.
Routine LoadRecord() {
  constexpr double kRest = 3;
  // Each round asks for the record and waits three seconds. If the record is still awaited then,
  // it also waits for the server before asking again, so a server that is down doesn't get a
  // request every three seconds.
  while (CurrentUser::IsAwaited()) {
    UserManager::CreateOrUpdateCurrentUserDetails();
    co_await UnscaledSeconds(kRest);
    if (CurrentUser::IsAwaited()) co_await APIHandler::THIS->ServerAnswers();
  }
}

}  // namespace

bool ProfileProvider::IsCurrentUserLoaded() const { return CurrentUser::IsCurrentUserLoaded(); }

void ProfileProvider::CreateOrUpdateCurrentUser() {
  // Does nothing while an earlier load is still running, so repeated calls don't send requests
  // side by side.
  if (APIHandler::THIS && !loading) loading = RunFor(APIHandler::THIS, LoadRecord());
}

// Changes only the shared record in memory. This method doesn't send it to the server.
void ProfileProvider::SetCurrentUserPhotoChoice(bool isSelectFBPhoto) {
  CurrentUser::User()->IsSelectFBPhoto = isSelectFBPhoto;
}

void ProfileProvider::ShowCurrentUserPicture(GameObject& view) {
  if (IsCurrentUserLoaded()) view.Get<ProfilePictureController>()->SetData(CurrentUser::User());
}

void ProfileProvider::ShowUserPicture(GameObject& view, const OfflineUser& user) {
  // This record carries just what is needed to draw. It has no photo address, so
  // ProfilePictureController looks that up by ID.
  const auto record = std::make_shared<LBUserDetail>();
  record->ID = user.ID;
  record->AvtarPic = user.AvtarPic;
  record->AvtarFrame = user.AvtarFrame;
  record->IsSelectFBPhoto = user.IsSelectFBPhoto;
  view.Get<ProfilePictureController>()->SetData(record);
}

SpritePtr ProfileProvider::ProfileSprite(ProfilePicture kind, int number) const {
  // Call this only when APIHandler::THIS exists, because it isn't checked here.
  const TeamModuleScriptable& pictures = *APIHandler::THIS->teamModuleScriptable;
  switch (kind) {
    case ProfilePicture::Avatar: return pictures.GetAvatarSprite(number);
    case ProfilePicture::Frame: return pictures.GetFrameSprite(number);
    case ProfilePicture::Gender: return pictures.GetGenderSprite(number);
    case ProfilePicture::Zodiac: return pictures.GetZodiacSprite(number);
  }
  return nullptr;
}

std::vector<int> ProfileProvider::ReachLevelsOfAllPlayers() const {
  std::vector<int> levels;
  if (!APIHandler::IsLoadedUsersAndTeams()) return levels;
  for (const auto& [id, user] : AllUsers::Users()) levels.push_back(user->ReachLevel);
  return levels;
}

// An empty result means that the level isn't known yet, which differs from level 0.
std::optional<int> ProfileProvider::OwnReachLevel() const {
  if (!APIHandler::IsLoadedUsersAndTeams() || !IsCurrentUserLoaded()) return std::nullopt;
  return CurrentUser::User()->ReachLevel;
}
