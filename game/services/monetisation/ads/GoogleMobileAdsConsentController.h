#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/core/store/Switches.h"

class Button;
class Text;

// Asks the player for consent to personal ads, where the law requires it, and then starts AdsProvider. Asks only once.
// Fields, all optional: _privacyButton, _errorPopup, _errorText.
class GoogleMobileAdsConsentController final : public Component {
 public:
  // Called with an error message, or with an empty text if there was no error.
  using Completion = Callback<const std::string&>;

  // On once the player has gone through the consent step without an error. The step is skipped then.
  static inline const Switch ConsentFormOpenOnce{"ConsentFormOpenOnce", Switch::OffAtFirst};

  static inline Ref<GoogleMobileAdsConsentController> instance;
  static void Describe(Description<GoogleMobileAdsConsentController>& type);

  // Whether the law where the player lives requires a way to change the answer later.
  static bool ArePrivacyOptionsRequired();

  void GatherConsent(Completion onComplete);
  // Asks the player again, unless they have answered just now.
  void ShowPrivacyOptionsForm(Completion onComplete);
  void ResetConsentInformation();
  void UpdatePrivacyButton();
  void UpdateErrorPopup(const std::string& message);

  void OnCreated() override;
  void OnStart() override;

 private:
  void Begin();
  void OnFirstConsent(const std::string& error);
  void OnPrivacyButton() { ShowPrivacyOptionsForm({}); }
  void Complete(const Completion& onComplete, const std::string& error);

  Ref<Button> _privacyButton;
  Ref<GameObject> _errorPopup;
  Ref<Text> _errorText;
  bool hasJustAnswered = false;
};
