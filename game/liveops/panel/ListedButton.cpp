/*
 * Enters its button, at creation, with the managers found above it: for the mark, for the timer's
 * lookup by name, and as a place for collected things. A manager that isn't found is skipped.
 */
#include "game/liveops/panel/ListedButton.h"

#include "game/hud/events/AllEventCollectionEffectManager.h"
#include "game/liveops/badges/ExclamationIconManager.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/localisation/TimerInstanceContainer.h"

REGISTER(ListedButton);

void ListedButton::Describe(Description<ListedButton>& type) {
  type.Field("event", &ListedButton::event).Field("mark", &ListedButton::mark);
}

void ListedButton::OnCreated() {
  auto* const marks = Object().GetAbove<ExclamationIconManager>();
  if (marks && event != AllEvents::none) marks->Add({event, mark});
  auto* const timers = Object().GetAbove<TimerInstanceContainer>();
  const auto* const timer = Object().Get<WeekMonthlyEventTimer>();
  // Needs no event, since the timer is entered by its name. So this also works for a button whose
  // event is none.
  if (timers && timer) timers->Add(timer->EventName, Object());
  auto* const flights = Object().GetAbove<AllEventCollectionEffectManager>();
  if (!flights || event == AllEvents::none) return;
  flights->eventCollectablePosition.push_back({event, &Object(), {}});
}
