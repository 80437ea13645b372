/*
 * Draws the popup from the current sign-in state, on opening and on request.
 * InitializeLoginButtonActiveState reads the id and the state once, sets the texts and views from
 * them, and leaves the buttons to ShowButtons. A player who is signed in but has no id gets the
 * buttons of a signed-out player and is then signed out, after which the popup is drawn again.
 */
#include "game/services/accounts/screens/MiniLoginPopup.h"

#include "engine/objects/Scenes.h"
#include "engine/run/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/screens/MainSceneLoginButtons.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/guards/SaveTroubleNotice.h"

REGISTER(MiniLoginPopup);

namespace {

// Each object in the list must have a Button. Clickability is set on hidden buttons too, so no old
// value is left when they show again.
void SetButtons(const std::vector<Ref<GameObject>>& buttons, bool isShown, bool isClickable = true) {
  for (const Ref<GameObject>& button : buttons) {
    button->SetActive(isShown);
    button->Get<Button>()->SetInteractable(isClickable);
  }
}

}  // namespace

void MiniLoginPopup::Describe(Description<MiniLoginPopup>& type) {
  using Self = MiniLoginPopup;
  type.Base<GamePopup>()
      .Field("GoogleLogIn", &Self::GoogleLogIn)
      .Field("FacebookLogIn", &Self::FacebookLogIn)
      .Field("GoogleLogOutButton", &Self::GoogleLogOutButton)
      .Field("FacebookLogOutButton", &Self::FacebookLogOutButton)
      .Field("AppleLogIn", &Self::AppleLogIn)
      .Field("AppleLogOutButton", &Self::AppleLogOutButton)
      .Field("AndroidView", &Self::AndroidView)
      .Field("iPhoneView", &Self::iPhoneView)
      .Field("HeaderText", &Self::HeaderText)
      .Field("savedSign", &Self::savedSign)
      .Field("title", &Self::title)
      .Field("reasonsToSignIn", &Self::reasonsToSignIn)
      .Field("aboutSignedIn", &Self::aboutSignedIn)
      .Call("InitializeLoginButtonActiveState", &Self::InitializeLoginButtonActiveState)
      .Call("UpdateToAllPlaces", &Self::UpdateToAllPlaces)
      .Call("ClosePopup", &Self::ClosePopup);
}

// Only Android counts here. Any other platform gets the iPhone view.
bool MiniLoginPopup::IsRuntimeAndroid_WinPC_Platform() { return Device::Current().platform == Platform::Android; }

void MiniLoginPopup::InitializeLoginButtonActiveState() {
  const std::string id = DataSaveWithoutLogin::UserID();
  const bool hasEnded = SaveTroubleNotice::HasSignInEnded();
  const bool isSignedIn = !MyLoginManager::HasToSignIn();
  AndroidView->SetActive(IsRuntimeAndroid_WinPC_Platform());
  iPhoneView->SetActive(!IsRuntimeAndroid_WinPC_Platform());
  // With an empty id this passes false even for a signed-in player. All sign-in buttons then
  // become clickable and the tick is hidden, while the title still follows `isSignedIn`.
  ShowButtons(isSignedIn && !id.empty());
  savedSign->SetActive(isSignedIn && !id.empty());
  title->SetTerm(isSignedIn ? "account.signedIn.title" : "Save progress");
  for (const Ref<GameObject>& reason : reasonsToSignIn) reason->SetActive(!isSignedIn && !hasEnded);
  aboutSignedIn->SetActive(isSignedIn || hasEnded);
  // `hasEnded` wins over `isSignedIn`. If neither is true, the text is set as well but stays
  // hidden, and the reasons show instead.
  aboutSignedIn->Get<Text>()->SetTerm(hasEnded ? "signin.ended" : "account.signedIn.text");
  for (const Ref<Text>& header : HeaderText) {
    isSignedIn ? header->SetTerm("ID : {0}", id) : header->SetTerm("Sign_In_to_Save_progress!");
  }
  // Comes last, because the callback can draw the popup again. Lines after it would overwrite that
  // with the values read at the top.
  if (isSignedIn && id.empty()) SignOutWithoutId();
}

void MiniLoginPopup::ShowEventsTitle() {
  InitializeLoginButtonActiveState();
  // Must follow the call above, which writes its own term into the same texts.
  for (const Ref<Text>& header : HeaderText) header->SetTerm("account.events");
}

void MiniLoginPopup::ShowButtons(bool isSignedIn) {
  const bool google = isSignedIn && MyLoginManager::IsLoggedInWithGoolge();
  const bool social = isSignedIn && MyLoginManager::IsLoggedInWithFacebook();
  const bool apple = isSignedIn && MyLoginManager::IsLoggedInWithApple() && !IsRuntimeAndroid_WinPC_Platform();
  // A sign-in button of another provider stays visible but can't be pressed. With Google in use on
  // an iPhone, Google's sign-out button shows, and those for signing in with Facebook and Apple
  // are greyed out.
  SetButtons(GoogleLogIn, !google, !social && !apple);
  SetButtons(GoogleLogOutButton, google);
  SetButtons(FacebookLogIn, !social, !google && !apple);
  SetButtons(FacebookLogOutButton, social);
  SetButtons({AppleLogIn}, !apple, !google && !social);
  SetButtons({AppleLogOutButton}, apple, apple);
  // Has to come after the calls above, since they switch AppleLogIn on for Android as well.
  ManageAndroidIphoneView();
}

void MiniLoginPopup::SignOutWithoutId() {
  const Callback<bool> refresh(this, [this](bool isSignedOut) {
    // Draws again only after a success. After a failure the player would still be signed in
    // without an id, so drawing would start the next sign-out, and so on without end.
    if (isSignedOut) InitializeLoginButtonActiveState();
  });
  if (MyLoginManager::IsLoggedInWithGoolge()) MyLoginManager::Instance->Sign_OutFromGoogle(refresh);
  if (MyLoginManager::IsLoggedInWithFacebook()) MyLoginManager::Instance->Sign_OutFromFacebook(refresh);
  DebugClass::DebugErrorMessage("UniqueIdNot Available so logged u out");
}

void MiniLoginPopup::ManageAndroidIphoneView() {
  if (!IsRuntimeAndroid_WinPC_Platform()) return;
  AppleLogIn->SetActive(false);
  AppleLogOutButton->SetActive(false);
}

void MiniLoginPopup::UpdateToAllPlaces() {
  for (MainSceneLoginButtons* const buttons : Scenes::FindAll<MainSceneLoginButtons>()) {
    buttons->InitializeLoginButtonActiveState();
  }
}
