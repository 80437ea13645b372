/*
 * Turns the quest's state into an event card and raises it through GameDelegates. OnCreated fills
 * the fixed parts of the card and subscribes SetStatus to timer resets and inbox openings;
 * SetStatus then rewrites the status from FrozenQuestEvent::Instance. A tap on the card goes to
 * the click handler of the main-screen button, so both ways in pass the same checks.
 */
#include "game/liveops/lava/FrozenQuestEventConditions.h"

#include "engine/objects/Description.h"
#include "engine/ui/Image.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/feed/InboxPanelController.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestEventTimer.h"

REGISTER(FrozenQuestEventConditions);

void FrozenQuestEventConditions::Describe(Description<FrozenQuestEventConditions>& type) {
  type.Field("icon", &FrozenQuestEventConditions::icon);
}

void FrozenQuestEventConditions::OnCreated() {
  thisEvent.eventName = DBKeys::FrozenQuestEvent;
  thisEvent.eventIconSprite = icon;
  thisEvent.eventAction = {this, &FrozenQuestEventConditions::OnCardBtnClick};
  FrozenQuestEvent::onFrozenQuestTimersReset.Add(this, &FrozenQuestEventConditions::SetStatus);
  InboxPanelController::onOpened.Add(this, &FrozenQuestEventConditions::SetStatus);
}

// A branch rewrites just its own fields, so a message from an earlier call can remain in
// thisEvent. If no branch matches, nothing is raised and the card keeps its previous status.
void FrozenQuestEventConditions::SetStatus() {
  const FrozenQuestEvent& quest = *FrozenQuestEvent::Instance;
  if (quest.frozenQuestEventState == FrozenQuestEventState::NONE) {
    thisEvent.status = EventStatus::completedAndCollected;
  } else if (quest.frozenQuestEventState == FrozenQuestEventState::READY_TO_START_EVENT) {
    thisEvent.status = EventStatus::available;
    thisEvent.eventInviteMessage = "Is available!Lets Find Other Player!";
  } else if (quest.frozenQuestEventState == FrozenQuestEventState::EVENT_ONGOING) {
    thisEvent.status = EventStatus::active;
    thisEvent.eventInviteMessage = "Lets Complete it before time runs out!";
  } else if (quest.CanPlayEventWinAnimation()) {
    thisEvent.status = EventStatus::canCollect;
    thisEvent.eventCollectMessage = "You Can Collect reward!";
  } else {
    return;
  }
  GameDelegates::Raise_OnEventDataUpdate(thisEvent);
}

void FrozenQuestEventConditions::OnCardBtnClick() { FrozenQuestEventTimer::instance->UnlockedBtnClick(); }
