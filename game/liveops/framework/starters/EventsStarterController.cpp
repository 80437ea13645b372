/*
 * Rebuilds the list in EventsDataManager from the configured events, and works out the game's time
 * and the start and end of weekly events. The rebuild runs on start, after a won level and when
 * user data changes. Parsed user data goes only to events that are already in that list.
 * EventsDataManager's instance must exist before either check runs.
 */
#include "game/liveops/framework/starters/EventsStarterController.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/GameDelegates.h"
#include "game/liveops/framework/schedule/EventDays.h"
#include "game/liveops/framework/starters/EventsDataManager.h"
#include "game/social/chat/ChatHandler.h"

REGISTER(EventsStarterController);

void EventsStarterController::Describe(Description<EventsStarterController>& type) {
  using Self = EventsStarterController;
  type.Field("AllMyEventsSceneObject", &Self::AllMyEventsSceneObject)
      .Field("AllMyOnlineEventsSceneObject", &Self::AllMyOnlineEventsSceneObject)
      .Field("isTestTimer", &Self::isTestTimer)
      .Field("spanDaysToAdd", &Self::spanDaysToAdd)
      .Field("spanHoursToAdd", &Self::spanHoursToAdd)
      .Field("spanMinutesToAdd", &Self::spanMinutesToAdd)
      .Field("spanSecondsToAdd", &Self::spanSecondsToAdd);
}

void EventsStarterController::OnCreated() {
  if (!instance) instance = this;
}

void EventsStarterController::OnEnabled() {
  GameDelegates::onLevelWin.AddWhileEnabled(this, &EventsStarterController::CheckForTodayEvents);
  GameDelegates::onUserDataChaged.AddWhileEnabled(this, &EventsStarterController::CheckForTodayEvents);
  GameDelegates::onUserDataParsed.AddWhileEnabled(this, &EventsStarterController::CheckForUserDataDependentEvents);
  ChatHandler::onTeamMateHelped.AddWhileEnabled(
      this, [] { RaiseOnGameEventTargetRaise(EventGoalTarget::SendHeartRequest, 1); });
}

void EventsStarterController::CheckForTodayEvents() {
  // Starts from an empty list, so that events which have ended since the last check drop out.
  EventsDataManager::instance->myRunningEvents.clear();
  for (const Ref<IBasicEvent>& event : AllMyEventsSceneObject) {
    if (!event) continue;
    // Must come before IsEventRunning, so that the answer rests on the refreshed state.
    event->InitializeBasicEvent();
    if (event->IsEventRunning()) EventsDataManager::instance->AddEvent(event);
  }
}

void EventsStarterController::CheckForUserDataDependentEvents() {
  // Loops over a copy, so that a handler may change the list of running events without breaking
  // the loop.
  for (const Ref<IBasicEvent>& event : std::vector(EventsDataManager::instance->myRunningEvents)) {
    if (auto* const dependent = dynamic_cast<IAPIHandlerPlayerDataDependentEvent*>(event.Get())) {
      dependent->OnPlayerDataParseComplete();
    }
  }
}

TimeSpan EventsStarterController::TestOffset() const {
  if (!System::IsDevelopmentBuild()) return {};
  return {spanDaysToAdd, spanHoursToAdd, spanMinutesToAdd, spanSecondsToAdd};
}

DateTime EventsStarterController::GetCurrentTime() const {
  return isTestTimer ? GetDateTimeNow() : GameUtilities::Now();
}

DateTime EventsStarterController::GetDateTimeNow() const { return GameUtilities::Now() + TestOffset(); }

// The offset is added after the cut to midnight, so with 5 test hours this returns 05:00.
// GetTodayDate cuts the time again.
DateTime EventsStarterController::GetToday() const { return GameUtilities::Now().ToLocal().Date() + TestOffset(); }

DateTime EventsStarterController::GetEventStartDateTime(TimerType type, int StartDay, int /*EndDay*/) const {
  return type == TimerType::Weekly ? EventDays::StartOfLatest(Weekday(StartDay)) : GetDateTimeNow();
}

DateTime EventsStarterController::GetEventEndDateTime(TimerType type, int StartDay, int EndDay,
                                                      bool isEndAtTheEndOfDay) const {
  if (type != TimerType::Weekly) return GetDateTimeNow();
  // The difference wraps around the week: from day 5 to day 1 it is (1 - 5 + 7) % 7 = 3 days. With
  // `isEndAtTheEndOfDay` the last day counts in full, which makes 4.
  const int days = GetDayDifference(StartDay, EndDay) + (isEndAtTheEndOfDay ? 1 : 0);
  return GetEventStartDateTime(type, StartDay, EndDay).AddDays(days).AddSeconds(-1);
}
