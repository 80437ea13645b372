/*
 * Colours the sprites below one area's object, white when the area is visible and TintColor when
 * it is dimmed. OnStart listens to the quest manager's area changes if a manager was injected, and
 * Dispose takes the listener away again, so that the manager doesn't call into a component that is
 * gone.
 */
#include "game/meta/mansion/episodes/MapAreaComponent.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "game/meta/mansion/items/ItemDataManager.h"
#include "game/meta/mansion/items/ItemInteractionManager.h"
#include "game/meta/mansion/items/MapItemBase.h"
#include "game/meta/quests/story/QuestTaskController.h"

REGISTER(MapAreaComponent);

void MapAreaComponent::Describe(Description<MapAreaComponent>& type) {
  using Self = MapAreaComponent;
  type.InjectOptional(&Self::_extendedQuestManager)
      .InjectOptional(&Self::_itemInteractionManager)
      .Inject(&Self::_itemDataManager)
      .Field("AreaNo", &Self::AreaNo);
}

void MapAreaComponent::OnStart() {
  IsUnlocked = IsCompleted = true;
  if (_extendedQuestManager) {
    _extendedQuestManager->OnActiveAreaChanged.Add(this, [this](int area, const auto&) { OnActiveAreaChanged(area); });
  }
  SetUnlockTint(IsUnlocked || IsAlwaysVisible);
}

void MapAreaComponent::OnActiveAreaChanged(int activeAreaNo) {
  if (!IsUnlocked && activeAreaNo == AreaNo) {
    IsUnlocked = true;
    SetUnlockTint(true);
  } else if (AreaNo >= activeAreaNo) {
    IsCompleted = true;
  }
}

void MapAreaComponent::SetUnlockTint(bool isVisible) {
  // Don't change the colours of a room that was never dimmed. Its author may have tinted it.
  if (!std::exchange(isDimmed, !isVisible) && isVisible) return;
  // Reached on any dimming and on the first brightening after one. Dimming twice paints again,
  // which also catches sprites added in between.
  for (SpriteView* const view : Object().GetBelow<SpriteView>()) {
    const bool isBright = isVisible || view->Object().Tag() == "DisableTint";
    // Only the colour is replaced. Each sprite keeps its own alpha, so one that is half faded
    // stays half faded.
    view->SetColor((isBright ? Color::White() : TintColor).WithAlpha(view->Alpha()));
  }
}

std::vector<MapItemBase*> MapAreaComponent::GetItemList() const { return Object().GetBelow<MapItemBase>(true); }

void MapAreaComponent::Dispose() {
  if (_extendedQuestManager) _extendedQuestManager->OnActiveAreaChanged.RemoveAll(this);
}
