/*
 * Draws one player's look: an avatar, a frame and, above avatar number 0, a photo that
 * NewProfilePicScript loads. SetData does the drawing, and ShowAgain repeats it whenever one of
 * the player's data events fires. For this device's player the record comes from OwnLook, for
 * others it is the one last given to SetData. The address of the photo is looked up separately,
 * because the given record may lack it.
 */
#include "game/services/accounts/profile/ProfilePictureController.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/CommunityPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/profile/NewProfilePicScript.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/StoredProfile.h"

REGISTER(ProfilePictureController);

namespace {

// Before the public record is loaded, and for a guest, this builds a temporary record from the
// avatar and frame stored on the device.
UserPtr OwnLook() {
  if (MyLoginManager::IsLoggedIn() && CurrentUser::IsCurrentUserLoaded()) return CurrentUser::User();
  const auto guest = std::make_shared<LBUserDetail>();
  guest->ID = GlobalVariable::GuestID;
  guest->AvtarPic = StoredProfile::Avatar();
  guest->AvtarFrame = StoredProfile::Frame();
  return guest;
}

// Returns the address of the player's own photo from the local store. This is needed without a network, because the
// player's public record may not be loaded then.
std::string StoredPhoto() {
  if (!MyLoginManager::IsLoggedIn()) return {};
  return SPrefs::GetString(MyLoginManager::IsLoggedInWithFacebook() ? DBKeys::ProfilePicURL : DBKeys::GoogleProfileUrl);
}

std::array<Event<>*, 3> LookChanges() {
  return {&GameDelegates::onUserProfileChange, &GameDelegates::onUserDataChaged, &GameDelegates::onUserDataParsed};
}

}  // namespace

void ProfilePictureController::Describe(Description<ProfilePictureController>& type) {
  type.Field("AvtarImgSprite", &ProfilePictureController::AvtarImgSprite)
      .Field("FrameImg", &ProfilePictureController::FrameImg)
      .Field("newProfile", &ProfilePictureController::newProfile)
      .Field("isMine", &ProfilePictureController::isMine)
      .Field("IsMineFixed", &ProfilePictureController::IsMineFixed)
      .Call("OnButtonClick", &ProfilePictureController::OnButtonClick);
}

// Avatar number 0 stands for a photo. The picture behind it then depends on how this device's
// player signed in, and Google wins if both checks are true. Without an APIHandler the images stay
// unchanged.
void ProfilePictureController::ShowAvatarAndFrame(const LBUserDetail& user, Image* avatar, Image* frame) {
  if (!APIHandler::THIS) return;
  const TeamModuleScriptable& pictures = *APIHandler::THIS->teamModuleScriptable;
  SpritePtr face = pictures.GetAvatarSprite(user.AvtarPic);
  if (user.AvtarPic == 0 && MyLoginManager::IsLoggedInWithFacebook()) face = pictures.FBProfile;
  if (user.AvtarPic == 0 && MyLoginManager::IsLoggedInWithGoolge()) face = pictures.GoogleProfile;
  if (avatar) avatar->SetSprite(face);
  if (frame) frame->SetSprite(pictures.GetFrameSprite(TeamModuleScriptable::FrameOf(user)));
}

std::string ProfilePictureController::PhotoOf(const LBUserDetail& user) {
  if (user.AvtarPic != 0) return {};
  return user.IsSelectFBPhoto ? user.FBProfilePicUrl : user.GoogleProfileUrl;
}

void ProfilePictureController::OnEnabled() {
  for (Event<>* const change : LookChanges()) change->AddWhileEnabled(this, &ProfilePictureController::ShowAgain);
  // Draws at once, because changes are not followed while the object is disabled.
  ShowAgain();
}

// The record is null until the first SetData for another player, and SetData then does nothing.
void ProfilePictureController::ShowAgain() { SetData(isMine || IsMineFixed ? OwnLook() : userDetail); }

void ProfilePictureController::SetData(const UserPtr& record) {
  if (!record) return;
  // Store the record before the photo is looked up, because GetProfilePicLink reads userDetail.
  userDetail = record;
  ShowAvatarAndFrame(*record, AvtarImgSprite.Get(), FrameImg.Get());
  if (!newProfile) return;
  const bool showsPhoto = IsMineFixed || record->AvtarPic == 0;
  newProfile->Object().SetActive(showsPhoto);
  const std::string photo = showsPhoto ? GetProfilePicLink() : "";
  // The photo counts as the player's own if its address equals the stored one, even in a list of
  // other players. Two empty addresses would be equal too, so they are excluded.
  newProfile->LoadImageUsingTask(photo, !photo.empty() && photo == StoredPhoto());
}

std::string ProfilePictureController::GetProfilePicLink() const {
  const UserPtr own = CurrentUser::User();
  if (isMine || IsMineFixed) {
    if (!CurrentUser::IsCurrentUserLoaded()) return StoredPhoto();
    // With isMine, a chosen avatar hides the photo. IsMineFixed skips this check and goes on to
    // the photo's address.
    if (!IsMineFixed && own->AvtarPic != 0) return {};
    return MyLoginManager::IsLoggedInWithFacebook() ? own->FBProfilePicUrl : own->GoogleProfileUrl;
  }
  if (!userDetail || userDetail->ID.empty()) return {};
  // Contests and the user panel use this id for the player of this device.
  if (userDetail->ID == GlobalVariable::GuestID) return StoredPhoto();
  // The given record may hold only a few fields, as the one from ProfileProvider::ShowUserPicture
  // does. So the address comes from the full record with the same ID, and an unknown ID gives no
  // photo.
  const UserPtr known = userDetail->ID == own->ID ? own : AllUsers::GetUserDetail(userDetail->ID);
  return known ? PhotoOf(*known) : "";
}

void ProfilePictureController::OnButtonClick() {
  // Without a network this opens the profile even if nobody is signed in. So a guest gets to the
  // editor only while online.
  if (InternetChecker::IsInternetOff() || MyLoginManager::IsLoggedIn())
    return CommunityPort::Get().OpenAboutProfilePopup(userDetail);
  // A player without an account has no profile, but can choose an avatar and a frame.
  if (isMine) CommunityPort::Get().EditProfileOn(*PopupManager::Instance);
}
