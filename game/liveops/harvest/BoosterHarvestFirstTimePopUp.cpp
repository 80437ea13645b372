/*
 * Introduces the harvest with its task, its remaining time and a look at the grand prize, then
 * hands over to the harvest's panel. Opening looks up the event's timer, which may be missing, and
 * disabling takes the text off that timer again. The play button closes this window before it
 * shows the next one.
 */
#include "game/liveops/harvest/BoosterHarvestFirstTimePopUp.h"

#include "engine/objects/Description.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/store/MyDB.h"
#include "game/hud/widgets/RewardBoxes.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/harvest/BoosterHarvest.h"
#include "game/liveops/harvest/BoosterHarvestPopUp.h"
#include "game/liveops/harvest/HarvestDataFile.h"
#include "game/shell/localisation/TimerInstanceContainer.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(BoosterHarvestFirstTimePopUp);

void BoosterHarvestFirstTimePopUp::Describe(Description<BoosterHarvestFirstTimePopUp>& type) {
  using Self = BoosterHarvestFirstTimePopUp;
  type.Base<GamePopup>()
      .Field("m_timer", &Self::m_timer)
      .Field("boosterHarvestText", &Self::boosterHarvestText)
      .Field("prizeBox", &Self::prizeBox)
      .Call("ShowGrandPrize", &Self::ShowGrandPrize)
      .Call("PlayButton", &Self::PlayButton);
}

std::string BoosterHarvestFirstTimePopUp::GetTaskText() {
  // The whole sentence is one text key, because the word order and the form of the verb differ by language.
  return Terms::Get("Collect {0} {1} to Win the Reward! Complete all step to win the Grand Prize!",
                    {BoosterHarvest::CurrentTargetAmount(), Terms::Get(BoosterHarvest::CurrentTargetName())});
}

void BoosterHarvestFirstTimePopUp::OnPopupOpen() {
  if (const Ref<TimerInstanceContainer> timers = TimerInstanceContainer::Instance) {
    schedule = timers->GetTimerInstance<WeekMonthlyEventTimer>(BoosterHarvest::EventName);
  }
  if (schedule) schedule->AddTimerText(*m_timer);
  // Without a timer the text's parent is hidden too, so no empty time display remains.
  m_timer->Object().Parent()->SetActive(bool(schedule));
  boosterHarvestText->SetText(GetTaskText());
  // Stored on opening and not on the button, so a player who just closes the window has seen it
  // too. BoosterHarvest::CanOpenFirstTime returns false from here on.
  MyDB::SETDATA(DBKeys::BoosterHarvestFirstTimePlay, 1);
}

void BoosterHarvestFirstTimePopUp::OnDisabled() {
  if (schedule) schedule->RemoveTimerText(m_timer);
}

void BoosterHarvestFirstTimePopUp::ShowGrandPrize() {
  // The grand prize is the normal reward of the table's last cell.
  prizeBox->ShowReward(HarvestDataFile::Load()->MyHarvestData.back()._NormalRewardData());
}

void BoosterHarvestFirstTimePopUp::PlayButton() {
  // A second tap while the window closes would otherwise open the panel twice.
  if (IsClosing()) return;
  if (PopUpAutoOpenManager::Instance) PopUpAutoOpenManager::Instance->StopAutoOpen();
  Close();
  // The exchange moves the close callback to the panel and leaves an empty one here, so the two
  // windows don't both hold it.
  PopupManager->Show<BoosterHarvestPopUp>({.closeBtnClickCallBack = std::exchange(Data.CloseButtonClickCallBack, {})});
}
