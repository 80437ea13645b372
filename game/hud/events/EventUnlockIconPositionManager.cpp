#include "game/hud/events/EventUnlockIconPositionManager.h"

#include "engine/objects/GameObject.h"

REGISTER(EventUnlockIconPositionManager);

void EventUnlockIconPositionManager::Describe(Description<EventUnlockIconPositionManager>& type) {
  type.Field("allLeftSideEventButton", &EventUnlockIconPositionManager::allLeftSideEventButton);
}

void EventUnlockIconPositionManager::SortEventBasedOnUnlock() {
  const auto moveBackUnlessRunning = [](const Ref<SideEventButton>& button) {
    if (button && !button->IsEventActiveAndUnlocked()) button->Object().SetSibling(-1);
  };
  for (const Ref<SideEventButton>& button : allLeftSideEventButton) moveBackUnlessRunning(button);
  moveBackUnlessRunning(frozenQuestEventTimerHolder);
}

void MansionCommunityNewsData::Describe(Description<MansionCommunityNewsData>& type) {
  using Self = MansionCommunityNewsData;
  type.Field("Id", &Self::Id)
      .Field("NewspaperId", &Self::NewspaperId)
      .Field("Url", &Self::Url)
      .Field("ExpireDate", &Self::ExpireDate)
      .Field("Title", &Self::Title)
      .Field("Text", &Self::Text)
      .Field("SpriteName", &Self::SpriteName);
}
