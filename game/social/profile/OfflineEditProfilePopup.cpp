#include "game/social/profile/OfflineEditProfilePopup.h"

#include "engine/objects/Description.h"
#include "game/core/services/FBProfileStaticClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/GamePopup.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/StoredProfile.h"
#include "game/shell/screens/settings/SettingsPopup.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "game/social/profile/ProfileEditor.h"

REGISTER(OfflineEditProfilePopup);

void OfflineEditProfilePopup::Describe(Description<OfflineEditProfilePopup>& type) {
  type.Base<GamePopup>()
      .Base<ProfileEditor>()
      .Call("SaveChangesClick", &OfflineEditProfilePopup::SaveChangesClick)
      .Call("CloseClick", &OfflineEditProfilePopup::CloseClick)
      .Call("WaitForToast", &OfflineEditProfilePopup::WaitForToast);
}

void OfflineEditProfilePopup::OpenPopup() {
  constexpr float kScrollSeconds = 0.4f;
  AccountTile(WhichBlock::ConnectWithGoogle, APIHandler::THIS->teamModuleScriptable->ConnectGoogleProfile);
  GenerateProfileAndFramesNew();
  // The name field stays empty if the player has no name. Other screens show "Player" then, but that is no name to
  // edit.
  UpdateProfile(StoredProfile::Name());
  FBProfileStaticClass::RaiseOnUserProfileChange();
  SetScroll(kScrollSeconds);
  SetView(true);
}

void OfflineEditProfilePopup::SaveChangesClick() {
  if (IsClosing()) return;
  StoreChoices();
  CloseClick();
}

void OfflineEditProfilePopup::CloseClick() {
  if (SettingsPopup::instace) SettingsPopup::instace->SetProfile();
  if (UserPanel::instance) UserPanel::instance->SetProfile();
  GameDelegates::RaiseOnUserProfileChange();
  Close();
}

void OfflineEditProfilePopup::WaitForToast() { ToastMessageController::Show("Your Profile has been Updated!"); }

void OfflineEditProfilePopup::OnEscapePressed() {
  SaveChangesClick();
  GamePopup::OnEscapePressed();
}
