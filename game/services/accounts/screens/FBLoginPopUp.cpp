#include "game/services/accounts/screens/FBLoginPopUp.h"

#include "engine/objects/GameObject.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/ports/SavedStoryPort.h"
#include "game/services/accounts/screens/SignInOutcome.h"
#include "game/services/accounts/signin/FBRewardHolder.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/purse/Purse.h"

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
  if (MyLoginManager::IsLoggedIn()) return login.Sign_OutFromGoogle({Forever(), &SignInOutcome::TellSignOut});
  AwaitReward();
  login.Sign_InWithGoogle({Forever(), &OnLoginSuccess});
}

void FBLoginPopUp::FacebookClick() {
  MyLoginManager& login = *MyLoginManager::Instance;
  if (MyLoginManager::IsLoggedIn() || login.IsBusy() || !MyLoginManager::IsOnlineElseSay()) return;
  AwaitReward();
  login.Sign_InWithFacebook({Forever(), &OnLoginSuccess});
}

void FBLoginPopUp::AwaitReward() {
  SPrefs::SetBool(kAwaitedReward, !IsRewardIsCollected());
  SignInOutcome::OpenLoader();
}

void FBLoginPopUp::PayAwaitedReward() {
  if (SPrefs::GetBool(kAwaitedReward) && !IsRewardIsCollected()) {
    NoteReward();
    Purse::Pay(FBRewardHolder::boosterInfos, "Sign in");
    SignInOutcome::SaveReward();
  }
  SPrefs::DeleteKey(kAwaitedReward);
}

void FBLoginPopUp::NoteReward() {
  SPrefs::SetBool(DBKeys::FBLoginRewardCollected, true);
  Purse::Claim("SignIn", Purse::Round::ForGood(), FBRewardHolder::boosterInfos);
}

void FBLoginPopUp::OnLoginSuccess(bool IsSuccess) {
  SPrefs::DeleteKey(kAwaitedReward);
  SignInOutcome::Note(IsSuccess);
  if (!IsSuccess) return;
  ::PopupManager::Instance->Hide<FBLoginPopUp>();
  if (IsRewardIsCollected()) return LoginSuccesCallBack();
  NoteReward();
  SidePanelPopUp::MoveItemInScreen(FBRewardHolder::boosterInfos, {Forever(), &LoginSuccesCallBack});
  SignInOutcome::SaveReward();
}

void FBLoginPopUp::LoginSuccesCallBack() {
  constexpr float kSecondsToRestart = 1.5f;
  SignInOutcome::Welcome(kSecondsToRestart);
  SavedStoryPort::Get().RefreshActiveArea();
}
