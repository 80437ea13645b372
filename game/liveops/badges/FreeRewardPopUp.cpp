#include "game/liveops/badges/FreeRewardPopUp.h"

#include "engine/ui/Button.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(FreeRewardPopUp);

void FreeRewardPopUp::Describe(Description<FreeRewardPopUp>& type) {
  type.Base<GamePopup>()
      .Field("m_spinnerButton", &FreeRewardPopUp::m_spinnerButton)
      .Field("m_playTimeButton", &FreeRewardPopUp::m_playTimeButton);
}

void FreeRewardPopUp::OnStart() {
  m_spinnerButton->OnClick.Add(this, &FreeRewardPopUp::AddClickListenerForSpinner);
  m_playTimeButton->OnClick.Add(this, &FreeRewardPopUp::PlayTime);
}

void FreeRewardPopUp::AddClickListenerForSpinner() {
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch({this, &FreeRewardPopUp::Spinner}, false);
}

void FreeRewardPopUp::Spinner() { PopupManager->Show("JackpotSpinerPopUp"); }

void FreeRewardPopUp::PlayTime() { PopupManager->Show("PlayTimeRewardController"); }
