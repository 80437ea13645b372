/*
 * Draws the state of DailyHunt on its button: the day's picture, the filled share, and one of two
 * texts. Refresh redraws all of it, at creation and then whenever the hunt changes or a check of
 * all events is raised.
 */
#include "game/liveops/panel/EventPanelDailyHuntIcon.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/liveops/badges/ExclamationIconManager.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"

REGISTER(EventPanelDailyHuntIcon);

void EventPanelDailyHuntIcon::Describe(Description<EventPanelDailyHuntIcon>& type) {
  using Self = EventPanelDailyHuntIcon;
  type.Field("m_iconImage", &Self::m_iconImage)
      .Field("m_fillerImage", &Self::m_fillerImage)
      .Field("_timerTextGO", &Self::_timerTextGO)
      .Field("_finieshedTextGO", &Self::_finieshedTextGO)
      .Call("Refresh", &Self::Refresh);
}

int EventPanelDailyHuntIcon::DayActiveID() { return DailyHunt::CurrentDay(); }

const MyHuntDatas& EventPanelDailyHuntIcon::GetHuntData() { return InGameEventsHandler::GetHuntData(); }

// Does nothing while there is no manager. OnStart asks again, in case the manager was created
// after this icon.
void EventPanelDailyHuntIcon::CheckNotificationIcon() {
  if (ExclamationIconManager::instance) ExclamationIconManager::instance->RecheckEvent(AllEvents::Daily_Hunt);
}

void EventPanelDailyHuntIcon::OnCreated() {
  // The first icon stays the Instance, and a second one doesn't replace it.
  if (!Instance) Instance = this;
  Refresh();
  DailyHunt::OnChanged.Add(this, &EventPanelDailyHuntIcon::Refresh);
  ExclamationIconManager::onCheckAllEventRaised.Add(this, &EventPanelDailyHuntIcon::Refresh);
}

void EventPanelDailyHuntIcon::Refresh() {
  Init(DayActiveID());
  SetText();
  CheckNotificationIcon();
}

void EventPanelDailyHuntIcon::Init(int ActiveDay) {
  // The day is used as the index, so the list needs an entry for each weekday, from 0 for Monday
  // to 6 for Sunday.
  m_iconImage->SetSprite(GetHuntData().MyHuntData.at(ActiveDay).iconSprite);
  m_fillerImage->SetFill(DailyHunt::Share());
}

// Leaves exactly one of the two texts active. OnEnabled calls it too, so a button that comes back
// into view has the right one.
void EventPanelDailyHuntIcon::SetText() {
  const bool isCollected = DailyHunt::IsGiftCollected();
  _finieshedTextGO->SetActive(isCollected);
  _timerTextGO->SetActive(!isCollected);
}
