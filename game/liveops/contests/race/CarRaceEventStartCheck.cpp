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

bool CarRaceEventStartCheck::IsCarRaceReadyToStart() const {
  // The invitation waits for the end of a race that has begun in the last round.
  const bool isRacing = CarRaceController::instance->LoadData() && CarRaceController::instance->IsUnderWay();
  return IsEventAvailable() && timeScript->CanOpen() && !CarRaceController::IsAlreadyOpened() && !isRacing;
}

bool CarRaceEventStartCheck::IsCarRaceRewardReadyToCollect() const {
  if (!CheckIsUnlockedAt() || !CarRaceController::instance->LoadData()) return false;
  CarRaceController::instance->UpdateCarRaceUsers();
  return CarRaceController::instance->CheckIsClaimedReward();
}

void CarRaceEventStartCheck::DataLoadResult(bool /*isSuccess*/) {
  CarRaceController& race = *CarRaceController::instance;
  if (race.LoadData() && (race.IsUnderWay() || CarRaceController::IsAlreadyOpened())) return ShowMainPopup();
  m_popupManager->Show<CarRaceInfoPopup>();
}

void CarRaceEventStartCheck::ShowMainPopup() { m_popupManager->Show<CarRacePlayAreaPopup>(); }

// Updates the race even after the event's end. Otherwise bots at the finish would get no time of arrival, and a player
// who arrives days later would still come first.
void CarRaceEventStartCheck::SetRankOnLevelScreen() {
  CarRaceController& controller = *CarRaceController::instance;
  controller.UpdateCarRaceUsers();
  // Show no place until the player has won a level. Nobody leads while no car has moved.
  const bool hasPlace =
      controller.LoadData() && controller.IsTodaysData() && controller.carRaceUsersClass->Player()->Gain() > 0;
  ShowRank(hasPlace ? Concat(controller.GetRank(GlobalVariable::GuestID) + 1) : "");
}
