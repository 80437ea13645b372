/*
 * Shows the privacy text when the popup starts and saves the player's agreement when it closes.
 */
#include "game/startup/shelf/PrivacyPopup.h"

#include "engine/ui/Text.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(PrivacyPopup);

void PrivacyPopup::Describe(Description<PrivacyPopup>& type) {
  type.Base<GamePopup>()
      .Field("descriptionText", &PrivacyPopup::descriptionText)
      .Field("infoString", &PrivacyPopup::infoString)
      .Call("Close", &PrivacyPopup::Close);
}

void PrivacyPopup::OnCreated() {
  GamePopup::OnCreated();
  // The first popup created stays the Instance until Close clears it.
  if (!Instance) Instance = this;
}

void PrivacyPopup::OnStart() {
  GamePopup::OnStart();
  descriptionText->SetText(infoString);
}

void PrivacyPopup::Close(bool /*accepted*/) {
  SPrefs::SetInt(PlayerPrefKey, 1);
  // Saves at once, so the answer is stored before the popup goes away.
  SPrefs::Save();
  PopupManager->Hide(this);
  Instance = nullptr;
}
