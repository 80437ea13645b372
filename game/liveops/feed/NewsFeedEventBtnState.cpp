#include "game/liveops/feed/NewsFeedEventBtnState.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/dailytasks/DailyTaskMaster.h"
#include "game/liveops/feed/NewsFeedPopupController.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/helpers/EventButtonHolder.h"

REGISTER(NewsFeedEventBtnState);

void NewsFeedEventBtnState::Describe(Description<NewsFeedEventBtnState>& type) {
  using Self = NewsFeedEventBtnState;
  type.Field("EventName", &Self::EventName)
      .Field("EventUnlockedClick", &Self::EventUnlockedClick)
      .Field("EventClaimClick", &Self::EventClaimClick)
      .Field("IsSameClickEvent", &Self::IsSameClickEvent);
}

void NewsFeedEventBtnState::OnStart() {
  buttonHolder = Object().Get<EventButtonHolder>();
  eventTimer = Object().Get<WeekMonthlyEventTimer>();
  if (NewsFeedPopupController::instance) NewsFeedPopupController::instance->AddEventTimer(this);
}

bool NewsFeedEventBtnState::IsEventUnlockedAndActive() const {
  if (eventTimer) return eventTimer->CanOpen();
  if (buttonHolder) return buttonHolder->IsUnlocked();
  const int level = MyDB::GetIntData(DBKeys::Level);
  switch (EventName) {
    case AllEvents::Daily_Reward:
    case AllEvents::PlayTime_Reward: return level > DBKeys::adsVisibleAfterThisLevel;
    case AllEvents::Daily_Hunt: return true;
    case AllEvents::Spinner: return CheckEventActivateDeActivate::IsEventUnlocked("Spinner");
    case AllEvents::Daily_Quest: return DailyTaskMaster::IsDailyTaskAvailable();
    default: return false;
  }
}

bool NewsFeedEventBtnState::HasClaimAvailable() const {
  try {
    return checkEventClaim && checkEventClaim();
  } catch (const std::exception&) {
    Log::Error("Pending HasClaimAvailable: ", Object().Name());
    return false;
  }
}

void NewsFeedEventBtnState::Go() {
  if (eventTimer && EventUnlockedClick.IsEmpty()) return eventTimer->UnlockButtonClickEvent.Raise();
  EventUnlockedClick.Raise();
}

void NewsFeedEventBtnState::Collect() {
  if (eventTimer && IsSameClickEvent && EventClaimClick.IsEmpty()) return eventTimer->UnlockButtonClickEvent.Raise();
  EventClaimClick.Raise();
}
