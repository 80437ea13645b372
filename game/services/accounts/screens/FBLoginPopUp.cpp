/*
 * Starts a sign-in with Google or Facebook and passes the result to static handlers, which don't
 * need the popup to be alive. After a success the popup is hidden, and a gift that can still be
 * claimed is moved across the screen first. Both ways end in LoginSuccesCallBack, which plans the
 * restart.
 */
#include "game/services/accounts/screens/FBLoginPopUp.h"

#include "engine/objects/GameObject.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/ports/SavedStoryPort.h"
#include "game/services/accounts/screens/SignInOutcome.h"
#include "game/services/accounts/signin/FBRewardHolder.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(FBLoginPopUp);

void FBLoginPopUp::Describe(Description<FBLoginPopUp>& type) {
  type.Base<GamePopup>()
      .Field("rewards", &FBLoginPopUp::rewards)
      .Call("GoogleClick", &FBLoginPopUp::GoogleClick)
      .Call("FacebookClick", &FBLoginPopUp::FacebookClick)
      .Call("ClosePopUp", &FBLoginPopUp::ClosePopUp);
}

bool FBLoginPopUp::IsRewardIsCollected() { return FBRewardHolder::IsCollected(); }

void FBLoginPopUp::OnStart() {
  for (const Ref<GameObject>& reward : rewards) reward->SetActive(!IsRewardIsCollected());
}

void FBLoginPopUp::GoogleClick() {
  MyLoginManager& login = *MyLoginManager::Instance;
  if (login.IsBusy() || !MyLoginManager::IsOnlineElseSay()) return;
  // Returns before the loader opens, because TellSignOut, unlike SignInOutcome::Note, wouldn't
  // close it.
  if (MyLoginManager::IsLoggedIn()) return login.Sign_OutFromGoogle({Forever(), &SignInOutcome::TellSignOut});
  SignInOutcome::OpenLoader();
  login.Sign_InWithGoogle({Forever(), &OnLoginSuccess});
}

void FBLoginPopUp::FacebookClick() {
  MyLoginManager& login = *MyLoginManager::Instance;
  if (MyLoginManager::IsLoggedIn() || login.IsBusy() || !MyLoginManager::IsOnlineElseSay()) return;
  SignInOutcome::OpenLoader();
  login.Sign_InWithFacebook({Forever(), &OnLoginSuccess});
}

void FBLoginPopUp::OnLoginSuccess(bool IsSuccess) {
  SignInOutcome::Note(IsSuccess);
  // A failure leaves the popup open, so the player can try again.
  if (!IsSuccess) return;
  ::PopupManager::Instance->Hide<FBLoginPopUp>();
  // Welcome claims the gift too. Claiming it here first leaves the payment to MoveItemInScreen. If
  // there is nothing to claim, only the welcome is left to do.
  if (!SignInOutcome::ClaimGift()) return LoginSuccesCallBack();
  SidePanelPopUp::MoveItemInScreen(FBRewardHolder::boosterInfos, {Forever(), &LoginSuccesCallBack});
  SignInOutcome::SaveGift();
}

void FBLoginPopUp::LoginSuccesCallBack() {
  constexpr float kSecondsToRestart = 1.5f;
  SignInOutcome::Welcome(kSecondsToRestart);
  SavedStoryPort::Get().RefreshActiveArea();
}
