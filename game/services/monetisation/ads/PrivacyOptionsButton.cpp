/*
 * Shows a button if the consent controller requires privacy options, and opens their form on a
 * press if the controller exists.
 */
#include "game/services/monetisation/ads/PrivacyOptionsButton.h"

#include "engine/objects/GameObject.h"
#include "game/services/monetisation/ads/GoogleMobileAdsConsentController.h"

REGISTER(PrivacyOptionsButton);

void PrivacyOptionsButton::Describe(Description<PrivacyOptionsButton>& type) {
  type.Field("button", &PrivacyOptionsButton::button).Call("Press", &PrivacyOptionsButton::Press);
}

void PrivacyOptionsButton::OnCreated() {
  // Read once, so a later change leaves the button as it is.
  button->SetActive(GoogleMobileAdsConsentController::ArePrivacyOptionsRequired());
}

void PrivacyOptionsButton::Press() {
  if (const auto consent = GoogleMobileAdsConsentController::instance) consent->ShowPrivacyOptionsForm({});
}
