#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/core/store/Switches.h"

class Button;
class Text;

// Asks once for the player's consent to personal ads, where the law wants it, and then starts the first provider.
// Fields, all optional: _privacyButton, _errorPopup, _errorText.
class GoogleMobileAdsConsentController final : public Component {
 public:
  // Hears an error message, or the empty text.
  using Completion = Callback<const std::string&>;

  // Stored after the first consent step without an error.
  static inline const Switch ConsentFormOpenOnce{"ConsentFormOpenOnce", Switch::OffAtFirst};

  static inline Ref<GoogleMobileAdsConsentController> instance;
  static void Describe(Description<GoogleMobileAdsConsentController>& type);

  // Whether the law where the player lives wants him to be able to answer anew.
  static bool ArePrivacyOptionsRequired();

  void GatherConsent(Completion onComplete);
  // Lets the player answer anew, unless he has just done so.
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
