/*
 * Runs the window that starts the event, or that says it is over, and the hint window that shows
 * its days. The start button leads on to the main window while the event runs.
 */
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
  using Self = HenryFortuneStartPopUp;
  type.Base<EventPopup>()
      .Field("StartText", &Self::StartText)
      .Field("EndText", &Self::EndText)
      .Field("ButtonText", &Self::ButtonText)
      .Call("OkayButtonClicked", &Self::OkayButtonClicked);
}

void HenryFortuneStartPopUp::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  HenryFortune::FirstTimeOpen();
  ShowState(IsEventOver());
}

void HenryFortuneStartPopUp::ShowState(bool isOver) {
  StartText->SetActive(!isOver);
  EndText->SetActive(isOver);
  ButtonText->SetTerm(isOver ? "Finished" : "Start");
}

void HenryFortuneStartPopUp::OkayButtonClicked() {
  // A second tap during closing must not start the event and open the main window again.
  if (IsClosing()) return;
  // Asked again here, because the event can end while this window is open. The button then only
  // closes it.
  if (IsEventOver()) return Close();
  FortuneTracks::StartEvent();
  if (PopUpAutoOpenManager::Instance) PopUpAutoOpenManager::Instance->StopAutoOpen();
  PopupManager->Show<HenryFortuneMainPopUp>();
  Close();
}

void HintHenryFortunePopUp::OnPopupOpen() {
  EventHintPopup::OnPopupOpen();
  const WeekMonthlyEventTimer* const timer = EventPopup::TimerOf(DBKeys::HenryFortuneEvent);
  // Without a timer there are no dates to show, so ShowDays isn't called.
  if (timer) ShowDays(timer->GetEventStartDateTime(), timer->GetEventEndDateTime());
}
