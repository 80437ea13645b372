#include "game/liveops/panel/EventOutcomes.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/liveops/daily/WelcomeBackManager.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"
#include "game/shell/screens/PopupButton.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(EventOutcomes);

void EventOutcomes::OnCreated() {
  PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(this, &EventOutcomes::JoinSessionStart);
}

void EventOutcomes::JoinSessionStart() {
  // With a doubtful clock no prize is paid.
  if (TimeCheck::IsTimeMismatchFound()) return;
  // Nobody is greeted with what he has lost weeks ago: that has time until after his first level.
  const bool isWelcomedBack = WelcomeBackManager::IsTimerExpired();
  const MyEventsInitializer* told = nullptr;
  for (const MyEventsInitializer* const event : Scenes::FindAll<MyEventsInitializer>()) {
    if (!event->HasOutcome() || (isWelcomedBack && !event->IsClaimAvailable())) continue;
    if (!told || (event->IsClaimAvailable() && !told->IsClaimAvailable())) told = event;
  }
  if (!told) return;
  PopUpAutoOpenManager::Instance->InsertInFront(AutoOpenData(told->Object().Get<PopupButton>()->Popup()));
}
