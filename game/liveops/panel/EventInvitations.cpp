/*
 * Registers a greeting that opens the invitation of one event. NextInviting searches the scene
 * anew for isDue and again for show, and show uses the result directly, so isDue has to hold at
 * the moment show runs.
 */
#include <limits>

#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/core/services/InternetChecker.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"
#include "game/shell/turns/Greeting.h"

namespace {

// Of several the one that its schedule puts first.
MyEventsInitializer* NextInviting() {
  if (TimeCheck::IsTimeMismatchFound()) return nullptr;
  MyEventsInitializer* next = nullptr;
  int priority = std::numeric_limits<int>::max();
  for (const WeekMonthlyEventTimer* const timer : Scenes::FindAll<WeekMonthlyEventTimer>()) {
    // The lowest number wins, and of equal ones the first found, since a tie is skipped. Of the
    // priorities 5, 2 and 2, the second timer is taken.
    if (timer->schedule.Priority >= priority || (timer->isNetRequire && InternetChecker::IsInternetOff())) continue;
    auto* const event = timer->Object().Get<MyEventsInitializer>();
    if (!event || !event->IsInviting()) continue;
    // Stored only after the event has proved to be inviting. Otherwise one that doesn't invite
    // could shut out a later one with a higher number.
    next = event;
    priority = timer->schedule.Priority;
  }
  return next;
}

const Greetings::Row kInvitation({.window = "EventInvitation",
                                  .rank = Greeting::Rank::Invitation,
                                  .isDue = [] { return NextInviting() != nullptr; },
                                  .show = [] { NextInviting()->UnlockedBtnClick(); },
                                  .reminder = LocalNotificationID::After_Day2_New_Event});

}  // namespace
