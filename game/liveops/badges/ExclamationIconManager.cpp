/*
 * Asks RewardClaimManger which events have something to claim, switches their marks, and keeps the
 * answers in a lookup for group marks. A full check runs shortly after the start, on a day check
 * and on a data sync; a claim signal rechecks one event. After each check it raises its own event,
 * so that listeners can read the fresh lookup.
 */
#include "game/liveops/badges/ExclamationIconManager.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "game/core/services/GameDelegates.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"

REGISTER(ExclamationIconManager);

void ExclamationMark::Describe(Description<ExclamationMark>& type) {
  type.Field("eventName", &ExclamationMark::eventName)
      .Field("exclamationMarkTransform", &ExclamationMark::exclamationMarkTransform);
}

void ExclamationMark::Show(bool shown) const {
  if (exclamationMarkTransform) exclamationMarkTransform->SetActive(shown);
}

void ExclamationIconManager::Describe(Description<ExclamationIconManager>& type) {
  type.Field("allExclamationMark", &ExclamationIconManager::allExclamationMark);
}

void ExclamationIconManager::OnCreated() {
  instance = this;
  BridgeSignals::OnClaimChanged.Add(this, &ExclamationIconManager::RecheckEvent);
  BridgeSignals::OnDayChecked.Add(this, &ExclamationIconManager::CheckAllForClaimableReward);
  GameDelegates::OnDataSync.Add(this, &ExclamationIconManager::CheckAllForClaimableReward);
}

void ExclamationIconManager::OnStart() { RunAlways(CheckOnceEventsHaveStarted()); }

Routine ExclamationIconManager::CheckOnceEventsHaveStarted() {
  constexpr double kStartSeconds = 0.1;
  // Gives the events time to start, since a check before that could miss their claims.
  co_await Seconds(kStartSeconds);
  CheckAllForClaimableReward();
}

void ExclamationIconManager::TellOfNew(AllEvents eventType) {
  if (instance) {
    for (const ExclamationMark& mark : instance->allExclamationMark) {
      // Hides the mark first, so that the recheck set off by the signal below activates its object
      // anew. That makes a ClaimMark on it forget an earlier press. Without an instance, the
      // signal is still raised.
      if (mark.eventName == eventType) mark.Show(false);
    }
  }
  BridgeSignals::OnClaimChanged.Raise(eventType);
}

void ExclamationIconManager::Add(const ExclamationMark& mark) {
  allExclamationMark.push_back(mark);
  // Before the first full check the mark is only collected, as that check will cover it. A mark
  // added later would otherwise wait for the next signal.
  if (hasChecked) RecheckEvent(mark.eventName);
}

void ExclamationIconManager::CheckAllForClaimableReward() {
  hasChecked = true;
  for (const ExclamationMark& mark : allExclamationMark) {
    if (!mark.exclamationMarkTransform) continue;
    const bool hasClaim = RewardClaimManger::IsClaimAvailable(mark.eventName);
    mark.Show(hasClaim);
    UpdateInLookup(mark.eventName, hasClaim);
  }
  // Raised after the loop, because ExclamationByGroup reads the lookup in response and may need
  // several events.
  onCheckAllEventRaised.Raise();
}

void ExclamationIconManager::RecheckEvent(AllEvents eventType) {
  const bool hasClaim = RewardClaimManger::IsClaimAvailable(eventType);
  // Updated even if no mark here belongs to the event, since a group mark may still depend on it.
  UpdateInLookup(eventType, hasClaim);
  for (const ExclamationMark& mark : allExclamationMark) {
    if (mark.eventName == eventType) mark.Show(hasClaim);
  }
  RecheckEventRaised.Raise(eventType);
}

std::pair<bool, AllEvents> ExclamationIconManager::GetEventStatusFromLookup(AllEvents eventName) {
  // Asks on first use for an event that no check has covered yet. Otherwise operator[] below would
  // insert a default entry and report that.
  if (!eventExclamationIconStatus.contains(eventName)) {
    UpdateInLookup(eventName, RewardClaimManger::IsClaimAvailable(eventName));
  }
  return {eventExclamationIconStatus[eventName], eventName};
}
