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

// In last week's group his points would not count.
void CommonEventStartCheck::InitEventUIButton() {
  ActiveEventClass().SetABTestingData();
  if (IsRunning()) ActiveEventClass().ForgetIdleGroup();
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

// Also after the end: the points of the last levels may decide whether there is a reward.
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
