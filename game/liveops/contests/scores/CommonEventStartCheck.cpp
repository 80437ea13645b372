#include "game/liveops/contests/scores/CommonEventStartCheck.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/contests/scores/CommonEventPlayAreaPop.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SpringSeasonStartCheck);
REGISTER(BlastFeverStartCheck);

void CommonEventStartCheck::Describe(Description<CommonEventStartCheck>& type) {
  type.Base<ContestStartCheck>().Field("eventType", &CommonEventStartCheck::eventType);
}

CommonEventStartCheck* CommonEventStartCheck::Of(CommonEventController::EventType type) {
  const WeekMonthlyEventTimer* const timer = EventPopup::TimerOf(CommonEventController::Of(type).EventNameKey);
  return timer ? timer->Object().Get<CommonEventStartCheck>() : nullptr;
}

// Deletes a group that is left over from the last round. While it is stored, the points of the running contest don't
// count.
void CommonEventStartCheck::InitEventUIButton() {
  ActiveEventClass().SetABTestingData();
  if (IsRunning()) ActiveEventClass().DeleteEndedGroup();
}

bool CommonEventStartCheck::IsEventReadyToStart() const {
  return timeScript->CanOpen() && ActiveEventClass().IsFirstTimeOpen();
}

void CommonEventStartCheck::DataLoadResult(bool isSuccess) {
  if (!isSuccess) return Log::Error("Can't open ", timeScript->EventName);
  if (!ActiveEventClass().IsFirstTimeOpen()) return ShowMainPopup();
  m_popupManager->Show(ActiveEventClass().InfoPopupName());
}

void CommonEventStartCheck::ShowMainPopup() { m_popupManager->Show(ActiveEventClass().MainPopupName()); }

bool CommonEventStartCheck::HasPoints() const {
  CommonEventController& contest = ActiveEventClass();
  contest.LoadOldDataIfAvalible();
  return contest.CheckIsNotNull() && contest._EventClass->HasPointsOfCurrentPeriod(contest.EventNameKey);
}

// Updates the group even after the end of the contest, because the points of the last levels may win a prize.
void CommonEventStartCheck::SetRankOnLevelScreen() {
  ActiveEventClass().ActivateEvent(false);
  ActiveEventClass().UpdateEventUsers();
  UpdateRank();
}

void CommonEventStartCheck::UpdateRank() {
  const CommonEventController& contest = ActiveEventClass();
  const bool isThisRounds = contest.CheckIsNotNull() && contest._EventClass->IsOfCurrentPeriod(contest.EventNameKey);
  ShowRank(CommonEventPlayAreaPop::RankLabel(isThisRounds ? contest.GetMyRank() : -1));
}
