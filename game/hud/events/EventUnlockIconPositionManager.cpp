#include "game/hud/events/EventUnlockIconPositionManager.h"

#include "engine/objects/GameObject.h"

REGISTER(EventUnlockIconPositionManager);

void EventUnlockIconPositionManager::Describe(Description<EventUnlockIconPositionManager>& type) {
  type.Field("column", &EventUnlockIconPositionManager::column);
}

void EventUnlockIconPositionManager::ListButtons() {
  const GameObject* const frozenQuest = frozenQuestEventTimerHolder ? &frozenQuestEventTimerHolder->Object() : nullptr;
  for (const auto& child : column->ChildList()) {
    auto* const button = child->Get<SideEventTimer>();
    if (button && child.get() != frozenQuest) buttons.push_back(button);
  }
}

void EventUnlockIconPositionManager::SortEventBasedOnUnlock() {
  if (buttons.empty()) ListButtons();
  const auto moveBackUnlessRunning = [](const Ref<SideEventTimer>& button) {
    if (button && !button->IsEventActiveAndUnlocked()) button->Object().SetSibling(-1);
  };
  for (const Ref<SideEventTimer>& button : buttons) moveBackUnlessRunning(button);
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
