/*
 * Passes the period's dates to the help page, starts its hint, and keeps the hide button switched
 * off for the first second.
 */
#include "game/liveops/passes/screens/SeasonPassHintPopUp.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/liveops/passes/screens/SeasonPassHelpUIPanel.h"
#include "game/shell/localisation/CalenderDateManager.h"

REGISTER(SeasonPassHintPopUp);

void SeasonPassHintPopUp::Describe(Description<SeasonPassHintPopUp>& type) {
  using Self = SeasonPassHintPopUp;
  type.Base<GamePopup>()
      .Field("m_hideButton", &Self::m_hideButton)
      .Field("calendar", &Self::calendar)
      .Call("HidePanel", &Self::Close);
}

void SeasonPassHintPopUp::OnPopupOpen() {
  constexpr float kIgnoreTapsSeconds = 1;
  // Without this, a quick second tap while the page opens would close it right away.
  m_hideButton->SetInteractable(false);
  Tween::After(this, kIgnoreTapsSeconds, [this] { m_hideButton->SetInteractable(true); }).SetScaled();
}

void SeasonPassHintPopUp::SetTime(std::string_view start, std::string_view end) {
  calendar->Init(start, end, false);
  // Comes after the dates are set, so the hint doesn't appear with old ones. Needs a
  // SeasonPassHelpUIPanel on the same object.
  Object().Get<SeasonPassHelpUIPanel>()->OnButtonClick_ShowHint();
}
