/*
 * Turns button presses into sign-ins and sign-outs at MyLoginManager. For Google and Facebook,
 * MayStart decides whether a press counts, and HasToSignIn then picks the direction. Results come
 * back to OnLoginFinish or OnSignOutFinish, which are static and so don't depend on the pressed
 * object. Both end in RefreshAll, which raises the event of all objects of this class that the
 * scenes hold, so other sets of buttons follow too.
 */
#include "game/services/accounts/screens/LoginButtonsCallsInSettings.h"

#include "engine/objects/Scenes.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/screens/MiniLoginPopup.h"
#include "game/services/accounts/screens/SignInOutcome.h"
#include "game/services/accounts/signin/FBRewardHolder.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(LoginButtonsCallsInSettings);

void LoginButtonsCallsInSettings::Describe(Description<LoginButtonsCallsInSettings>& type) {
  using Self = LoginButtonsCallsInSettings;
  type.Inject(&Self::_popupManager)
      .Field("LoginButtonStateChangeEvent", &Self::LoginButtonStateChangeEvent)
      .Call("GoogleClick", &Self::GoogleClick)
      .Call("FacebookClick", &Self::FacebookClick)
      .Call("AppleClick", &Self::AppleClick)
      .Call("OpenMiniLoginPopup", &Self::OpenMiniLoginPopup);
}

void LoginButtonsCallsInSettings::OnCreated() {
  // Each object subscribes for itself and raises just its own event. With three objects, calling
  // RefreshAll here could raise nine events instead of three.
  UserManager::OnUserDeleted.Add(this, [this] { LoginButtonStateChangeEvent.Raise(); });
}

bool LoginButtonsCallsInSettings::IsFBRewardIsCollected() { return FBRewardHolder::IsCollected(); }

bool LoginButtonsCallsInSettings::NotConnectedToInternet() { return InternetChecker::IsInternetOff(); }

bool LoginButtonsCallsInSettings::CanClickOnLoginButton() { return !MyLoginManager::Instance->IsBusy(); }

bool LoginButtonsCallsInSettings::MayStart() { return MyLoginManager::IsOnlineElseSay() && CanClickOnLoginButton(); }

void LoginButtonsCallsInSettings::GoogleClick() {
  if (!MayStart()) return;
  if (!MyLoginManager::HasToSignIn()) return SignOutOfCurrent(false);
  SignInOutcome::OpenLoader();
  MyLoginManager::Instance->Sign_InWithGoogle({Forever(), &OnLoginFinish});
}

void LoginButtonsCallsInSettings::FacebookClick() {
  if (!MayStart()) return;
  if (!MyLoginManager::HasToSignIn()) return SignOutOfCurrent(true);
  SignInOutcome::OpenLoader();
  const auto finish = [](bool isSignedIn) {
    // Has to run before OnLoginFinish, which claims the gift through Welcome. On the first sign-in
    // the gift is still uncollected here, so the value is set to 0. On later ones it stays as it
    // is.
    if (isSignedIn && !IsFBRewardIsCollected()) SPrefs::SetInt(DBKeys::AvtarKey, 0);
    OnLoginFinish(isSignedIn);
  };
  MyLoginManager::Instance->Sign_InWithFacebook({Forever(), finish});
}

void LoginButtonsCallsInSettings::AppleClick() {
  // HasToSignIn comes first, so a press by a signed-in player ends before the online check.
  if (!MyLoginManager::HasToSignIn() || !MayStart()) return;
  SignInOutcome::OpenLoader();
  MyLoginManager::Instance->Sign_InWithApple({Forever(), &OnLoginFinish});
}

void LoginButtonsCallsInSettings::SignOutOfCurrent(bool isSocialButton) {
  const Callback<bool> finish(Forever(), &OnSignOutFinish);
  // The provider in use decides, not the pressed button: if the player came with Google, a press
  // on Facebook's button still signs out of Google. `isSocialButton` counts only if neither of the
  // two is in use.
  if (MyLoginManager::IsLoggedInWithFacebook() || (isSocialButton && !MyLoginManager::IsLoggedInWithGoolge())) {
    MyLoginManager::Instance->Sign_OutFromFacebook(finish);
  } else {
    MyLoginManager::Instance->Sign_OutFromGoogle(finish);
  }
}

void LoginButtonsCallsInSettings::OnLoginFinish(bool IsSuccess) {
  constexpr float kToastSeconds = 1;
  // Note goes first, since it closes the loader and stores the date before Welcome plans the
  // restart. It also handles the toast for a failure, so nothing else is needed for one here.
  SignInOutcome::Note(IsSuccess);
  if (IsSuccess) SignInOutcome::Welcome(kToastSeconds);
  RefreshAll();
}

void LoginButtonsCallsInSettings::OnSignOutFinish(bool isSignedOut) {
  SignInOutcome::TellSignOut(isSignedOut);
  RefreshAll();
}

void LoginButtonsCallsInSettings::RefreshAll() {
  // Listeners of the profile hear of the change before the buttons do.
  SignInOutcome::AnnounceProfile();
  for (const LoginButtonsCallsInSettings* const calls : Scenes::FindAll<LoginButtonsCallsInSettings>()) {
    calls->LoginButtonStateChangeEvent.Raise();
  }
}

void LoginButtonsCallsInSettings::OpenMiniLoginPopup() {
  // Show can return null, and then there is nothing to set up.
  if (auto* const popup = _popupManager->Show<MiniLoginPopup>()) popup->InitializeLoginButtonActiveState();
}
