/*
 * Shows or hides the quest's button and decides what a tap on it does. OnStart loads the event,
 * hands over the countdown labels and, if the event is unlocked, starts a check that repeats every
 * second. A tap passes the clock test, then the unlock, sign-in and activity tests, and ends in
 * UnlockButtonClickEvent. FrozenQuestEventStartCheck::InitEventUIButton fills that callback, so it
 * must run before a tap can open the quest.
 */
#include "game/liveops/lava/FrozenQuestEventTimer.h"

#include "engine/device/System.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestEventTimeHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(FrozenQuestEventTimer);
REGISTER(FrozenQuestEventStartCheck);

void FrozenQuestEventTimer::Describe(Description<FrozenQuestEventTimer>& type) {
  using Self = FrozenQuestEventTimer;
  type.Field("UnlockedButton", &Self::UnlockedButton)
      .Field("TimerTextAr", &Self::TimerTextAr)
      .Call("InitTest", &Self::InitTest)
      .Call("UnlockedBtnClick", &Self::UnlockedBtnClick);
}

void FrozenQuestEventTimer::OnCreated() {
  // The inbox card and FrozenQuestEventStartCheck reach the button through this pointer, so it is
  // set at creation and not in OnStart.
  instance = this;
  const Ref<EventUnlockIconPositionManager> order = EventUnlockIconPositionManager::instance;
  if (order) order->frozenQuestEventTimerHolder = this;
}

void FrozenQuestEventTimer::OnStart() {
  // This comes first because CheckEventIsActive below reads the event's state.
  FrozenQuestEvent::Instance->InitializeBasicEvent();
  for (const Ref<Text>& label : TimerTextAr) FrozenQuestController::Instance->AddTimerText(*label);
  CheckEventIsActive();
  if (IsEventIsUnlocked) Tween::Every(this, 1, &FrozenQuestEventTimer::WatchForNextCycle);
}

// Called every second on the main screen. A new cycle may become due while the player stays there, because the game has
// run for long enough or the break is over.
void FrozenQuestEventTimer::WatchForNextCycle() {
  FrozenQuestEvent::Instance->UpdateEventState();
  // An open popup holds the new cycle back. Nothing is lost, because the next tick asks again.
  if (!PopupManager::Instance->IsAnyPopupOpen()) {
    FrozenQuestEvent::Instance->frozenQuestEventTimeHandler->OnCheckForFrozenQuestEventInitialize();
  }
  // The refresh comes last, so a cycle that begins in this tick shows its button at once.
  CheckEventIsActive();
}

bool FrozenQuestEventTimer::CanShowEvent() {
  const FrozenQuestEventState state = FrozenQuestEvent::Instance->frozenQuestEventState;
  return state != FrozenQuestEventState::NONE && state != FrozenQuestEventState::EVENT_FINISHED;
}

bool FrozenQuestEventTimer::UnlockedAndActiveEventCondition() {
  return CanShowEvent() && FrozenQuestEvent::Instance->IsEventRunning() && LevelCatalogue::HasLevelsLeft();
}

// Keeps the button visible for a result after CanShowEvent has turned false.
bool FrozenQuestEventTimer::CanShowEventAfterEventTime() { return FrozenQuestEvent::Instance->IsResultWaiting(); }

bool FrozenQuestEventTimer::NeedsSignIn() {
  return FrozenQuestEvent::Instance->frozenQuestEventTimeHandler->isRequiredLogiIn && !GameUtilities::IsLoggedIn();
}

void FrozenQuestEventTimer::CheckServerTime(const Callback<>& OnSuccessCall) {
  if (!InternetChecker::IsConnectedtoInternet())
    return ToastMessageController::Show("Please Check Your Internet Connection!");
  ServerTimeCheckController& clock = *ServerTimeCheckController::instance;
  if (!clock.IsCheckedServerTime()) {
    // The callback is not kept while the time is fetched. The player has to tap again once the
    // answer has arrived.
    clock.FetchServerTime();
    return ToastMessageController::Show("Please wait!");
  }
  if (clock.CheckTimeMisMatched()) return ToastMessageController::Show("Please Check Your Device DateTime!");
  OnSuccessCall();
}

void FrozenQuestEventTimer::InitTest() {
  if (!System::IsDevelopmentBuild()) return;
  FrozenQuestEvent::Instance->InitializeBasicEvent();
  CheckEventIsActive();
}

void FrozenQuestEventTimer::CheckEventIsActive() {
  IsEventIsUnlocked = FrozenQuestEvent::Instance->frozenQuestEventTimeHandler->IsEventUnlocked();
  const bool isShown = IsEventIsUnlocked && (UnlockedAndActiveEventCondition() || CanShowEventAfterEventTime());
  // The flag is not cleared when the button is hidden again. After a cycle has ended, a tap that
  // comes through the inbox card still reaches UnlockButtonClickEvent instead of the "please wait"
  // toasts below.
  IsEventIsActive |= isShown;
  UnlockedButton->SetActive(isShown);
}

void FrozenQuestEventTimer::UnlockedBtnClick() {
  EventClaim::IfClockIsTrusted({this, &FrozenQuestEventTimer::ClickButtonEvent});
}

void FrozenQuestEventTimer::ClickButtonEvent() {
  const std::string title = Terms::Get(FrozenQuestController::kTitle);
  // The order decides which message the player sees: a locked event is reported before a missing
  // sign-in, and a missing sign-in before a closed event.
  if (!IsEventIsUnlocked) {
    // The level comes from the schedule's timer, which must sit on the same object as this button.
    // With UnlockedAt at 20, the toast ends in "Level-20!".
    const int level = Object().Get<WeekMonthlyEventTimer>()->schedule.UnlockedAt;
    return ToastMessageController::Show(Terms::Get(Unlock_Event_Format, {title, level}), false);
  }
  if (NeedsSignIn()) return ToastMessageController::Show("Please log-In first!");
  if (IsEventIsActive) return UnlockButtonClickEvent();
  const bool isOver = FrozenQuestEvent::Instance->frozenQuestEventState == FrozenQuestEventState::EVENT_FINISHED;
  ToastMessageController::Show(Terms::Get(isOver ? Event_Finished_Format : Event_New_Start_Format, {title}), false);
}

void FrozenQuestEventStartCheck::InitEventUIButton() {
  // There is no loading step for this event, so the tap reports success directly and goes on to
  // the play action.
  FrozenQuestEventTimer::instance->UnlockButtonClickEvent = Callback<>(this, [this] { DataLoadResult(true); });
}

void FrozenQuestEventStartCheck::DataLoadResult(bool /*isLoaded*/) {
  FrozenQuestController::Instance->OnButtonClick_Play();
}
