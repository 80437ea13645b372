#include "game/liveops/fortune/HenryFortuneStartPopUp.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/fortune/FortuneTracks.h"
#include "game/liveops/fortune/HenryFortuneMainPopUp.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(HenryFortuneStartPopUp);
REGISTER(HintHenryFortunePopUp);

void HenryFortuneStartPopUp::Describe(Description<HenryFortuneStartPopUp>& type) {
  type.Base<EventPopup>().Call("OkayButtonClicked", &HenryFortuneStartPopUp::OkayButtonClicked);
}

void HenryFortuneStartPopUp::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  HenryFortune::FirstTimeOpen();
}

void HenryFortuneStartPopUp::OkayButtonClicked() {
  if (IsClosing()) return;
  FortuneTracks::StartEvent();
  if (PopUpAutoOpenManager::Instance) PopUpAutoOpenManager::Instance->StopAutoOpen();
  PopupManager->Show<HenryFortuneMainPopUp>();
  Close();
}

void HintHenryFortunePopUp::Describe(Description<HintHenryFortunePopUp>& type) {
  type.Base<EventHintPopup>().Field("week", &HintHenryFortunePopUp::week);
}

void HintHenryFortunePopUp::OnPopupOpen() {
  EventHintPopup::OnPopupOpen();
  const WeekMonthlyEventTimer* const timer = EventPopup::TimerOf(DBKeys::HenryFortuneEvent);
  week->Object().SetActive(timer != nullptr);
  if (!timer) return;
  const DateTime first = timer->GetEventStartDateTime();
  const DateTime last = timer->GetEventEndDateTime();
  week->SetTerm("fortune.week", first.Day(), first.Month(), last.Day(), last.Month());
}
