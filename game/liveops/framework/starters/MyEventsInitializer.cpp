/*
 * Connects an event's button with its timer and decides what a press does. A press is checked for
 * the player's level first, then for a running or still enterable event, and then for the clock.
 * The first two checks end in a toast if they fail, and DataLoadResult is called only through the
 * last one.
 */
#include "game/liveops/framework/starters/MyEventsInitializer.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "engine/ui/Terms.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/MyDB.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/popups/ToastMessageController.h"

void MyEventsInitializer::Describe(Description<MyEventsInitializer>& type) {
  type.Field("ResourcePath", &MyEventsInitializer::ResourcePath).Field("timeScript", &MyEventsInitializer::timeScript);
}

void MyEventsInitializer::OnCreated() {
  // Without a timer nothing is connected, and UnlockedBtnClick returns at once too.
  if (!timeScript) return;
  timeScript->OnEventInitializeCallBack.Add(this, &MyEventsInitializer::StartThisEvent);
  timeScript->UnlockButtonClickEvent.Add(this, &MyEventsInitializer::UnlockedBtnClick);
}

void MyEventsInitializer::OnEnabled() {
  // The feed state is optional on the button. It gets a function and not a result, so each call
  // looks at the present level and claim.
  if (auto* const feed = Object().Get<NewsFeedEventBtnState>())
    feed->checkEventClaim = [this] { return CheckIsUnlockedAt() && IsClaimAvailable(); };
}

bool MyEventsInitializer::IsWorthEntering() const { return LevelCatalogue::HasLevelsLeft(); }

bool MyEventsInitializer::CheckIsUnlockedAt() const {
  // The unlock level itself is enough: with UnlockedAt 20, a stored level of 20 passes.
  return MyDB::GetIntData(DBKeys::Level) >= timeScript->schedule.UnlockedAt;
}

bool MyEventsInitializer::CanEnterNow() const {
  const bool isCutOff = InternetChecker::IsInternetOff() || TimeCheck::IsTimeMismatchFound();
  return Object().IsActiveInTree() && !(timeScript->isNetRequire && isCutOff);
}

void MyEventsInitializer::OpenedEventOnce() { timeScript->IsOpenOnceCalled(); }

void MyEventsInitializer::UnlockedBtnClick() {
  if (!timeScript) return;
  const EventDayData& schedule = timeScript->schedule;
  if (!CheckIsUnlockedAt()) {
    return ToastMessageController::Show(Terms::Get("Event Unlock At Level", {schedule.UnlockedAt}), false);
  }
  // Comes after the level check, so a player below the unlock level hears about the level even if
  // the event is over.
  if (!timeScript->IsEventActiveAndUnlocked() && !CanEnterAfterEnd()) {
    const char* const wait = schedule.timerType == TimerType::Weekly ? "has been finished, Please wait for next week"
                                                                     : "has been finished, Please wait for next month";
    return ToastMessageController::Show(Terms::Get(wait, {Terms::Get(timeScript->EventName)}), false);
  }
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch({this, [this] { DataLoadResult(true); }}, false);
}

// Takes its arguments by value, because the coroutine still needs them after co_await, when the
// caller's own may be gone.
Routine MyEventsInitializer::GenerateEventInScene(std::string eventName, Callback<GameObject*> MyEvent) {
  // An empty field is only logged. Loading goes on with GetResourcePath, which a subclass can
  // override without using the field.
  if (Strings::Trim(ResourcePath).empty()) Log::Error("GenerateEventInScene ResourcePath is null: ", eventName);
  const Promise<TemplatePtr> loading = Assets::LoadLater<Template>(GetResourcePath());
  const TemplatePtr loaded = (co_await loading).value_or(nullptr);
  // Creates the object below this one, because the active scene may still be the start screen.
  MyEvent(loaded ? &loaded->Spawn(&Object()) : nullptr);
}
