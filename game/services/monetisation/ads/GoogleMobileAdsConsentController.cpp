/*
 * Runs the consent step before ads start. After a short delay, Begin either goes straight to the
 * provider or gathers consent, and both outcomes of gathering lead to StartFirstProvider. Results
 * travel through Completion callbacks, and Complete wraps each of them to keep the privacy button
 * and the error popup up to date. ConsentFormOpenOnce decides whether the step is skipped.
 */
#include "game/services/monetisation/ads/GoogleMobileAdsConsentController.h"

#include "engine/device/Permissions.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/monetisation/ads/AdsProvider.h"

REGISTER(GoogleMobileAdsConsentController);

namespace {

constexpr float kConsentDelay = 0.2f;
constexpr char kConsentOffline[] = "Internet not Available";

PermissionStatus ConsentStatus() { return Permissions::Current().Status(Permission::PersonalAds); }

void StartFirstProvider() {
  if (AdsProvider::Instance) AdsProvider::Instance->MobileAdsInitialize();
}

}  // namespace

void GoogleMobileAdsConsentController::Describe(Description<GoogleMobileAdsConsentController>& type) {
  using Self = GoogleMobileAdsConsentController;
  type.Field("_privacyButton", &Self::_privacyButton)
      .Field("_errorPopup", &Self::_errorPopup)
      .Field("_errorText", &Self::_errorText)
      .Call("ShowPrivacyOptionsForm", &Self::OnPrivacyButton)
      .Call("ResetConsentInformation", &Self::ResetConsentInformation);
}

bool GoogleMobileAdsConsentController::ArePrivacyOptionsRequired() {
  // A question that hasn't been asked yet counts as required too.
  return ConsentStatus() != PermissionStatus::NotNeeded;
}

void GoogleMobileAdsConsentController::OnCreated() {
  // The first component created stays the instance. Later ones don't replace it.
  if (!instance) instance = this;
}

void GoogleMobileAdsConsentController::OnStart() {
  Tween::After(this, kConsentDelay, &GoogleMobileAdsConsentController::Begin);
}

void GoogleMobileAdsConsentController::Begin() {
  if (ConsentFormOpenOnce.IsOn()) return StartFirstProvider();
  // Disabled while consent is being gathered. Complete then sets it from the consent status.
  if (_privacyButton) _privacyButton->SetInteractable(false);
  if (_errorPopup) _errorPopup->SetActive(false);
  GatherConsent({this, &GoogleMobileAdsConsentController::OnFirstConsent});
}

void GoogleMobileAdsConsentController::GatherConsent(Completion onComplete) {
  DebugClass::DebugNormalMessage("Gathering consent.");
  if (!InternetChecker::IsConnectedtoInternet()) return Complete(onComplete, kConsentOffline);
  // Set even if the answer was already known. OnFirstConsent calls ShowPrivacyOptionsForm next,
  // which uses up this flag instead of resetting that answer and asking again. Without a
  // connection it stays unset, because nothing was answered.
  hasJustAnswered = true;
  if (ConsentStatus() != PermissionStatus::NotAsked) return Complete(onComplete, {});
  Permissions::Current().Request(Permission::PersonalAds).Then(this, [=, this] { Complete(onComplete, {}); });
}

void GoogleMobileAdsConsentController::OnFirstConsent(const std::string& error) {
  if (!error.empty()) {
    DebugClass::DebugNormalMessage("Show Consent Form Error : ", error);
    return StartFirstProvider();
  }
  // Must be set here, because the call below normally takes the early return, which doesn't touch
  // the switch.
  ConsentFormOpenOnce.Set(true);
  ShowPrivacyOptionsForm({this, [] {
                            StartFirstProvider();
                            DebugClass::DebugNormalMessage("Show Consent Form Sucessfully");
                          }});
}

void GoogleMobileAdsConsentController::ShowPrivacyOptionsForm(Completion onComplete) {
  DebugClass::DebugNormalMessage("Showing privacy options form.");
  // The device has only one form, for the first question and for the privacy options. Don't show it twice in a row.
  if (std::exchange(hasJustAnswered, false) || !ArePrivacyOptionsRequired()) return Complete(onComplete, {});
  // From here on the earlier answer is given up, even before the player has given a new one.
  Permissions::Current().Reset(Permission::PersonalAds);
  Permissions::Current().Request(Permission::PersonalAds).Then(this, [=, this] {
    Complete(onComplete, {});
    ConsentFormOpenOnce.Set(true);
  });
}

// The button is updated first, so the callback finds it in its new state, and an error popup opens
// last. OnPrivacyButton passes an empty Completion, so calling one must do nothing.
void GoogleMobileAdsConsentController::Complete(const Completion& onComplete, const std::string& error) {
  UpdatePrivacyButton();
  onComplete(error);
  UpdateErrorPopup(error);
}

void GoogleMobileAdsConsentController::ResetConsentInformation() {
  Permissions::Current().Reset(Permission::PersonalAds);
  // The button depends on the consent status, which the reset may have changed.
  UpdatePrivacyButton();
}

void GoogleMobileAdsConsentController::UpdatePrivacyButton() {
  if (_privacyButton) _privacyButton->SetInteractable(ArePrivacyOptionsRequired());
}

void GoogleMobileAdsConsentController::UpdateErrorPopup(const std::string& message) {
  // Success leaves the popup as it is. Begin is what closes it.
  if (message.empty()) return;
  if (_errorText) _errorText->SetTerm(message);
  DebugClass::DebugNormalMessage("UpdateErrorPopup Error: ", message);
  if (_errorPopup) _errorPopup->SetActive(true);
}
