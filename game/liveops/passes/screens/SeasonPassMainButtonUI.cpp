/*
 * Keeps the countdown on the passes' button up to date and opens the passes after a clock check.
 * SetUI registers UpdateSeasonPassTimer with the controller's timer, and each call copies the
 * remaining time to the WeekMonthlyEventTimer on this object.
 */
#include "game/liveops/passes/screens/SeasonPassMainButtonUI.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/passes/SeasonPassController.h"

REGISTER(SeasonPassMainButtonUI);

void SeasonPassMainButtonUI::Describe(Description<SeasonPassMainButtonUI>& type) {
  type.Call("OnButtonClick_OpenSeasonPass", &SeasonPassMainButtonUI::OnButtonClick_OpenSeasonPass);
}

void SeasonPassMainButtonUI::SetUI() {
  SeasonPassActiveTimer& countdown = SeasonPassController::instance->seasonPassActiveTimer;
  // Drops an earlier registration first, so that SetUI can run repeatedly without registering the
  // button twice.
  countdown.UnRegisterTimerCall(this);
  countdown.RegisterTimerCall(this, &SeasonPassMainButtonUI::UpdateSeasonPassTimer);
  // Sets the text now, so it isn't out of date until the timer's first call.
  UpdateSeasonPassTimer();
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Cafe_Pass);
}

void SeasonPassMainButtonUI::UpdateSeasonPassTimer() {
  const SeasonPassActiveTimer& countdown = SeasonPassController::instance->seasonPassActiveTimer;
  Object().Get<WeekMonthlyEventTimer>()->SetTimerString(countdown.GetRemainingTimeString());
}

void SeasonPassMainButtonUI::OnButtonClick_OpenSeasonPass() {
  // Looks up the controller when the callback runs, not when the button is tapped.
  const auto open = [] { SeasonPassController::instance->OnSeasonPassButtonClick(); };
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch({this, open}, false);
}
