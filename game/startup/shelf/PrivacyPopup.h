#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// Tells players that they agree to the privacy policy and the terms of use if they go on. Only the popup's button
// closes it.
class PrivacyPopup final : public GamePopup {
 public:
  static constexpr char PlayerPrefKey[] = "PrivacyAcception";

  static inline Ref<PrivacyPopup> Instance;
  static void Describe(Description<PrivacyPopup>& type);

  void OnCreated() override;
  void OnStart() override;
  void OnEscapePressed() override {}

  // Stores that the player has agreed, whatever `accepted` says.
  void Close(bool accepted);

 private:
  Ref<Text> descriptionText;
  // The text has the links "PP" (privacy policy) and "TAD" (terms of use).
  std::string infoString = "@Privacy.Info";
};
