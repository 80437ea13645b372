/*
 * Picks one of five sets of visible buttons and applies it. InitButtons runs at the start and
 * after a change of language: it resets the captions, asks DetectLoginStatus for the state, gives
 * the matching sign-out button its own caption and shows the set for that state. Nothing here
 * listens for a sign-in or sign-out, so InitButtons must be called after one.
 */
#include "game/services/accounts/screens/SignInButtonsManager.h"

#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/ui/Text.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/localisation/I_LocalizationSub.h"

REGISTER(SignInButtonsManager);

void MyviewForLoginButtons::Describe(Description<MyviewForLoginButtons>& type) {
  using Self = MyviewForLoginButtons;
  type.Field("ShowGmailLeft", &Self::ShowGmailLeft)
      .Field("ShowGmailRight", &Self::ShowGmailRight)
      .Field("ShowGmailCenter", &Self::ShowGmailCenter)
      .Field("ShowFBLeft", &Self::ShowFBLeft)
      .Field("ShowFBRight", &Self::ShowFBRight)
      .Field("ShowFBCenter", &Self::ShowFBCenter)
      .Field("ShowAppleLeft", &Self::ShowAppleLeft)
      .Field("ShowAppleRight", &Self::ShowAppleRight)
      .Field("ShowAppleCenter", &Self::ShowAppleCenter);
}

void SignInButtonsManager::Describe(Description<SignInButtonsManager>& type) {
  using Self = SignInButtonsManager;
  type.Inject(&Self::_signalBus)
      .Field("NotLoggedInAndroid", &Self::NotLoggedInAndroid)
      .Field("NotLoggedInIphone", &Self::NotLoggedInIphone)
      .Field("LoggedIn_Gmail", &Self::LoggedIn_Gmail)
      .Field("LoggedIn_Facebook", &Self::LoggedIn_Facebook)
      .Field("LoggedIn_Apple", &Self::LoggedIn_Apple)
      .Field("GoogleLoginButton", &Self::GoogleLoginButton)
      .Field("GoogleLogoutButton", &Self::GoogleLogoutButton)
      .Field("AppleLoginButton", &Self::AppleLoginButton)
      .Field("AppleLogoutButton", &Self::AppleLogoutButton)
      .Field("FacebookLoginButton", &Self::FacebookLoginButton)
      .Field("FacebookLogoutButton", &Self::FacebookLogoutButton)
      .Field("GoogleLoginText", &Self::GoogleLoginText)
      .Field("GoogleLogoutText", &Self::GoogleLogoutText)
      .Field("AppleLoginText", &Self::AppleLoginText)
      .Field("AppleLogoutText", &Self::AppleLogoutText)
      .Field("FacebookLoginText", &Self::FacebookLoginText)
      .Field("FaceBookLogoutText", &Self::FaceBookLogoutText)
      .Call("InitButtons", &Self::InitButtons);
}

// Only Android counts. Since IsRuntimeIphone_MacPC_Platform is the negation, it is true on all
// other platforms.
bool SignInButtonsManager::IsRuntimeAndroid_WinPC_Platform() { return Device::Current().platform == Platform::Android; }

// The order of the tests matters. The platform counts only while nobody is signed in, and Google
// is tested before Apple. Facebook isn't tested at all: it is what remains for a signed-in player
// who uses neither of them.
LoginViewStatus SignInButtonsManager::DetectLoginStatus() {
  if (MyLoginManager::HasToSignIn())
    return IsRuntimeIphone_MacPC_Platform() ? LoginViewStatus::NotLoggedInIphone : LoginViewStatus::NotLoggedInAndroid;
  if (MyLoginManager::IsLoggedInWithGoolge()) return LoginViewStatus::LoggedInWithGoogle;
  return MyLoginManager::IsLoggedInWithApple() ? LoginViewStatus::LoggedInWithIphone
                                               : LoginViewStatus::LoggedInWithFaceBook;
}

void SignInButtonsManager::OnCreated() {
  // The first object keeps the place. Later ones still manage their own buttons but can't be
  // reached through Instance.
  if (!Instance) Instance = this;
}

void SignInButtonsManager::OnEnabled() {
  // The subscription lasts while the component is enabled, so it is made again on each enabling.
  _signalBus->SubscribeWhileEnabled<ChangedLanguageSignal>(this, [this] { InitButtons(); });
}

void SignInButtonsManager::InitButtons() {
  // Must run before the switch, which changes the caption of one sign-out button at most. If the
  // player moves from Google to Facebook, this puts "Sign In to Google" back on GoogleLogoutText
  // before FaceBookLogoutText gets "Log_Out".
  ResetTextCaptions();
  // There is no default case. A new LoginViewStatus needs its own case here, or the buttons stay
  // as the last call left them.
  switch (DetectLoginStatus()) {
    case LoginViewStatus::NotLoggedInAndroid: return TurnOnOffLoginButtons(NotLoggedInAndroid);
    case LoginViewStatus::NotLoggedInIphone: return TurnOnOffLoginButtons(NotLoggedInIphone);
    case LoginViewStatus::LoggedInWithGoogle:
      if (GoogleLogoutText) GoogleLogoutText->SetTerm(LogOutCaption);
      return TurnOnOffLoginButtons(LoggedIn_Gmail);
    case LoginViewStatus::LoggedInWithIphone:
      // Apple's sign-out button shows the player's id instead of a caption. An id isn't a term to
      // translate, so it is set as plain text.
      if (AppleLogoutText) AppleLogoutText->SetPlain(DataSaveWithoutLogin::UserID());
      return TurnOnOffLoginButtons(LoggedIn_Apple);
    case LoginViewStatus::LoggedInWithFaceBook:
      if (FaceBookLogoutText) FaceBookLogoutText->SetTerm(LogOutCaption);
      return TurnOnOffLoginButtons(LoggedIn_Facebook);
  }
}

void SignInButtonsManager::ResetTextCaptions() {
  // Both texts of a provider get the sign-in caption, even the one for signing out. InitButtons
  // replaces the latter if that provider is in use.
  const std::pair<Ref<Text>, const char*> captions[] = {
      {GoogleLoginText, GoogleLoginCaption},     {GoogleLogoutText, GoogleLoginCaption},
      {AppleLoginText, AppleLoginCaption},       {AppleLogoutText, AppleLoginCaption},
      {FacebookLoginText, FacebookLoginCaption}, {FaceBookLogoutText, FacebookLoginCaption}};
  for (const auto& [text, caption] : captions) {
    if (text) text->SetTerm(caption);
  }
}

void SignInButtonsManager::TurnOnOffLoginButtons(const MyviewForLoginButtons& View) {
  // Buttons whose flag is false are switched off, so nothing is left over from the previous set.
  // If just ShowGmailLeft and ShowFBRight are true, the two sign-in buttons of Google and Facebook
  // show and the other four are hidden.
  const std::pair<Ref<GameObject>, bool> buttons[] = {
      {GoogleLoginButton, View.ShowGmailLeft}, {GoogleLogoutButton, View.ShowGmailCenter},
      {AppleLoginButton, View.ShowAppleLeft},  {AppleLogoutButton, View.ShowAppleCenter},
      {FacebookLoginButton, View.ShowFBRight}, {FacebookLogoutButton, View.ShowFBCenter}};
  for (const auto& [button, isShown] : buttons) {
    if (button) button->SetActive(isShown);
  }
}
