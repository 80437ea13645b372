#include "game/liveops/contests/race/CarRaceEventStartCheck.h"

#include "engine/objects/GameObject.h"
#include "game/liveops/contests/race/CarRacePlayAreaPopup.h"
#include "game/liveops/contests/race/CarRacePopups.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(CarRaceEventStartCheck);

void CarRaceEventStartCheck::OnCreated() {
  instance = this;
  ContestStartCheck::OnCreated();
}

bool CarRaceEventStartCheck::IsEventAvailable() const {
  return CheckEventActivateDeActivate::IsEventUnlocked(timeScript->EventName);
}

bool CarRaceEventStartCheck::IsClaimAvailable() const { return CarRaceController::instance->CheckIsClaimedReward(); }

bool CarRaceEventStartCheck::IsInviting() const {
  return IsEventAvailable() && timeScript->IsOnOffer() && !CarRaceController::IsAlreadyOpened();
}

void CarRaceEventStartCheck::DataLoadResult(bool /*isSuccess*/) {
  if (CarRaceController::instance->LoadData() && CarRaceController::IsAlreadyOpened()) return ShowMainPopup();
  m_popupManager->Show<CarRaceInfoPopup>();
}

void CarRaceEventStartCheck::ShowMainPopup() { m_popupManager->Show<CarRacePlayAreaPopup>(); }

bool CarRaceEventStartCheck::HasUnseenOutcome() const { return CarRaceController::instance->HasUnseenOutcome(); }

// A race may be over long before the event ends. Who is not told wins his next levels for nothing; but nobody is told
// that he has lost a race that he did not want.
bool CarRaceEventStartCheck::HasOutcome() const {
  if (!IsRunning() || ContestStartCheck::HasOutcome()) return ContestStartCheck::HasOutcome();
  CarRaceController& race = *CarRaceController::instance;
  return race.LoadData() && race.IsTodaysData() && race.IsEventFinished() &&
         race.carRaceUsersClass->Player()->Gain() > 0;
}

// Also after the end: else the bots would wait at the line for a player who wins his levels days later.
void CarRaceEventStartCheck::SetRankOnLevelScreen() {
  CarRaceController& controller = *CarRaceController::instance;
  controller.UpdateCarRaceUsers();
  // In front of cars that have not moved either, nobody leads.
  const bool hasPlace =
      controller.LoadData() && controller.IsTodaysData() && controller.carRaceUsersClass->Player()->Gain() > 0;
  ShowRank(hasPlace ? Concat(controller.GetRank(GlobalVariable::GuestID) + 1) : "");
}
