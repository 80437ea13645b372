/*
 * Asks before a run is left, and lets only the first "Yes" through to Leave. Without prizes, Leave
 * ends the run here; with prizes, it opens the win window, which pays them.
 */
#include "game/liveops/secrethat/SecretHatExitPopups.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "game/liveops/secrethat/SecretHat.h"
#include "game/liveops/secrethat/SecretHatPlayAreaPopUp.h"
#include "game/liveops/secrethat/SecretHatRewardGenerator.h"
#include "game/liveops/secrethat/SecretHatWinPopUp.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SecretHatExitPopup);
REGISTER(SecretHatExitAndClaimPopup);

void SecretHatQuestion::Describe(Description<SecretHatQuestion>& type) {
  type.Base<GamePopup>()
      .Call("YesButtonClicked", &SecretHatQuestion::YesButtonClicked)
      .Call("NoButtonClicked", &SecretHatQuestion::NoButtonClicked)
      .Call("CloseButtonClicked", &SecretHatQuestion::CloseButtonClicked);
}

void SecretHatQuestion::YesButtonClicked() {
  if (!IsClosing() && !std::exchange(hasLeft, true)) Leave();
}

void SecretHatExitPopup::Leave() {
  constexpr float kLingerSeconds = 0.5f;
  UnusedPayment::Forget();
  SecretHat::CommitFreeRun();
  PopupManager->Hide<SecretHatPlayAreaPopUp>();
  SecretHatRewardGenerator::Instance->GiveUp();
  Tween::After(this, kLingerSeconds, [this] { Close(); });
}

void SecretHatExitAndClaimPopup::Leave() {
  // Lifting a hat has already committed the free run. Coins can still be noted here: the player
  // may have paid to go on after the bunny and then leave without lifting another hat.
  UnusedPayment::Forget();
  Close();
  PopupManager->Show<SecretHatWinPopUp>();
}
