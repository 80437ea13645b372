#include "game/social/shelf/ProfileBtnClickScript.h"

#include "engine/objects/Description.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/TeamChatGenerator.h"

REGISTER(ProfileBtnClickScript);

void ProfileBtnClickScript::Describe(Description<ProfileBtnClickScript>& type) {
  type.Call("OnClick", &ProfileBtnClickScript::OnClick);
}

void ProfileBtnClickScript::OnClick() {
  if (!MyLoginManager::IsLoggedIn()) return ToastMessageController::Show(toastMessage);
  if (!LBPopupManager::THIS) return ToastMessageController::Show(TeamChatGenerator::kLockedTerm);
  LBPopupManager::THIS->WhichPopupOn(SelectPopup::EditProfilePopup, true);
}
