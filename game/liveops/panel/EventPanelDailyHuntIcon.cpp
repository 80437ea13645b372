#include "game/liveops/panel/EventPanelDailyHuntIcon.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/badges/ExclamationIconManager.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"

REGISTER(EventPanelDailyHuntIcon);

void EventPanelDailyHuntIcon::Describe(Description<EventPanelDailyHuntIcon>& type) {
  using Self = EventPanelDailyHuntIcon;
  type.Field("m_iconImage", &Self::m_iconImage)
      .Field("m_fillerImage", &Self::m_fillerImage)
      .Field("_timerTextGO", &Self::_timerTextGO)
      .Field("_finieshedTextGO", &Self::_finieshedTextGO);
}

int EventPanelDailyHuntIcon::DayActiveID() { return DailyHunt::CurrentDay(); }

const MyHuntDatas& EventPanelDailyHuntIcon::GetHuntData() { return InGameEventsHandler::GetHuntData(); }

void EventPanelDailyHuntIcon::CheckNotificationIcon() {
  if (ExclamationIconManager::instance) ExclamationIconManager::instance->RecheckEvent(AllEvents::Daily_Hunt);
}

void EventPanelDailyHuntIcon::OnCreated() {
  if (!Instance) Instance = this;
  Init(DayActiveID());
}

void EventPanelDailyHuntIcon::Init(int ActiveDay) {
  // By DailyHuntEnum.
  static constexpr const char* kPictures[] = {"combo", "propeller", "streak", "bomb", "moves", "multicolour", "star"};
  const DailyHuntEnum kind = GetHuntData().MyHuntData.at(ActiveDay).huntType;
  const int target = GetHuntData().TargetValue(kind);
  m_iconImage->SetSprite(Concat("event/weekly-hunts/hunt-", kPictures[int(kind)]));
  m_fillerImage->SetFill(target > 0 ? float(MyDB::GetIntData(DBKeys::DailyHuntCurrentProgress)) / float(target) : 1);
}

void EventPanelDailyHuntIcon::SetText() {
  const bool isCollected = MyDB::GetIntData(DBKeys::DailyHuntGiftCollectedInfosKey) == 1;
  _finieshedTextGO->SetActive(isCollected);
  _timerTextGO->SetActive(!isCollected);
}
