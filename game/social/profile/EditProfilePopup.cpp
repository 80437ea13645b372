#include "game/social/profile/EditProfilePopup.h"

#include "engine/objects/Description.h"
#include "engine/ui/Image.h"
#include "game/core/services/FBProfileStaticClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/profile/NewAboutProfilePopup.h"
#include "game/services/accounts/profile/NewProfilePicScript.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/settings/SettingsPopup.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "game/social/community/PopupView.h"
#include "game/social/profile/ProfileEditor.h"
#include "game/social/profile/ProfilePictureLinkProvider.h"

REGISTER(EditProfilePopup);

void EditProfilePopup::Describe(Description<EditProfilePopup>& type) {
  type.Base<PopupView>()
      .Base<ProfileEditor>()
      .Field("newProfile", &EditProfilePopup::newProfile)
      .Call("SaveChangesClick", &EditProfilePopup::SaveChangesClick)
      .Call("WaitForToast", &EditProfilePopup::WaitForToast);
}

void EditProfilePopup::Show() {
  SPrefs::SetBool(DBKeys::IsSelectFBPhoto, MyLoginManager::IsLoggedInWithFacebook());
  if (MyLoginManager::IsLoggedInWithGoolge())
    AccountTile(WhichBlock::Google, APIHandler::THIS->teamModuleScriptable->GoogleProfile);
  GenerateProfileAndFramesNew();
  UpdateProfile(SPrefs::GetString(DBKeys::Login_UserName));
  SetView(true);
  PopupView::Show();
  SetScroll(animationduration);
  isActive = true;
}

void EditProfilePopup::SelectProfileClick(int index, WhichBlock thisBlock) {
  ProfileEditor::SelectProfileClick(index, thisBlock);
  if (thisBlock == WhichBlock::Google) profileImg->SetSprite(APIHandler::THIS->teamModuleScriptable->GoogleProfile);
  if (CurrentUser::IsCurrentUserLoaded()) UserManager::UpdatedUserIfRequire();
  newProfile->Object().SetActive(index == 0);
  if (index == 0)
    newProfile->LoadImageUsingTask(
        ProfilePictureLinkProvider::GetProfilePictureLink(SPrefs::GetString(DBKeys::Login_UserID)));
}

void EditProfilePopup::SaveChangesClick() {
  StoreChoices();
  SPrefs::SetString(DBKeys::GamePlayerName, SPrefs::GetString(DBKeys::Login_UserName));
  // Picture 0 is the photo of the player's account. IsSelectFBPhoto would show the photo from the social network
  // instead.
  if (Selected_ProfileIndex == 0) SPrefs::SetBool(DBKeys::IsSelectFBPhoto, false);
  CloseClick();
  UserManager::UpdatedUserIfRequire();
  FBProfileStaticClass::RaiseOnUserProfileChange();
  if (UserPanel::instance) UserPanel::instance->SetProfile();
}

void EditProfilePopup::WaitForToast() {
  ToastMessageController::Show("Your Profile has been Updated!");
  UserManager::UpdatedUserIfRequire();
  if (NewAboutProfilePopup::instance && NewAboutProfilePopup::instance->IsRunning())
    NewAboutProfilePopup::instance->Reload();
  FBProfileStaticClass::RaiseOnUserProfileChange();
  GameDelegates::RaiseOnUserProfileChange();
}

void EditProfilePopup::CloseClick() {
  isActive = false;
  PopupView::CloseClick();
}

void EditProfilePopup::OnDisabled() {
  if (SettingsPopup::instace) SettingsPopup::instace->SetProfile();
}

void EditProfilePopup::OnFocus(bool focused) {
  if (!focused || !isActive || InternetChecker::IsConnectedtoInternet()) return;
  ToastMessageController::Show("Please Check Your Internet Connection!");
  CloseClick();
}
