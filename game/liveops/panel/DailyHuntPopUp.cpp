/*
 * Sends both the close button and the escape key through CloseButton, which claims with the screen
 * found in OnStart or else closes the popup.
 */
#include "game/liveops/panel/DailyHuntPopUp.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/liveops/badges/RewardClaimManger.h"

REGISTER(DailyHuntPopUp);

void DailyHuntPopUp::Describe(Description<DailyHuntPopUp>& type) {
  type.Base<GamePopup>().Field("m_closeButton", &DailyHuntPopUp::m_closeButton);
}

void DailyHuntPopUp::OnStart() {
  m_controller = Object().GetFirstBelow<I_HuntScreen>(true);
  m_closeButton->OnClick.Add(this, &DailyHuntPopUp::CloseButton);
}

void DailyHuntPopUp::CloseButton() {
  if (m_controller && RewardClaimManger::IsClaimAvailable(AllEvents::Daily_Hunt))
    return m_controller->ClaimButtonOnClick();
  Close();
}

// Escape closes an open hint first and then stops. Only without a hint, or without a screen, does
// it act as the close button.
void DailyHuntPopUp::OnEscapePressed() {
  if (!m_controller || !m_controller->CloseHintIfAny()) CloseButton();
}
