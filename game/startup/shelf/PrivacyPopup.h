#pragma once

#include "game/shell/popups/GamePopup.h"

class Text;

// Tells the player that playing on means agreeing to the privacy policy and the terms. Only its button closes it.
class PrivacyPopup final : public GamePopup {
 public:
  static constexpr char PlayerPrefKey[] = "PrivacyAcception";

  static inline Ref<PrivacyPopup> Instance;
  static void Describe(Description<PrivacyPopup>& type);

  void OnCreated() override;
  void OnStart() override;
  void OnEscapePressed() override {}

  // The answer is stored as given either way.
  void Close(bool accepted);

 private:
  Ref<Text> descriptionText;
  // With the links "PP" and "TAD".
  std::string infoString = "@Privacy.Info";
};
