#include "game/liveops/boosterevents/BoosterRushHintPopUp.h"

#include "engine/objects/Description.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/liveops/boosterevents/BoosterRush.h"

REGISTER(BoosterRushHintPopUp);

void BoosterRushHintPopUp::Describe(Description<BoosterRushHintPopUp>& type) {
  type.Base<GamePopup>()
      .Field("m_filler", &BoosterRushHintPopUp::m_filler)
      .Field("m_amount", &BoosterRushHintPopUp::m_amount)
      .Call("OnCloseClicked", &BoosterRushHintPopUp::OnCloseClicked);
}

void BoosterRushHintPopUp::OnPopupOpen() {
  const int tier = BoosterRush::Instance->BoosterRushCurrentLevel();
  m_filler->SetFill(BoosterRush::BoosterRushFillAmount(tier));
  m_amount->SetText(BoosterRush::BoosterRushAmount(tier));
}
