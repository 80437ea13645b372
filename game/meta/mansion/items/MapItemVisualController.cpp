/*
 * Finds a thing's data record, prepares its ordinary look and its repair states, and switches
 * between them. PreProcess stores the area and the record first and then hands itself to both
 * controllers, which later ask it whether the thing is animatable and give it their registers
 * through ConnectTouches. Either controller may be absent. Presses come back to OnPressed, which
 * animates the piece and may play a sound.
 */
#include "game/meta/mansion/items/MapItemVisualController.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "game/core/helpers/KovrinObjectExtensions.h"
#include "game/meta/mansion/episodes/MapAreaComponent.h"
#include "game/meta/mansion/items/ItemAnswer.h"
#include "game/meta/mansion/items/ItemDataManager.h"
#include "game/meta/mansion/items/ItemInteractionManager.h"
#include "game/meta/mansion/items/ItemInteractionVisualHelper.h"
#include "game/meta/mansion/items/MapItemBaseVisualController.h"
#include "game/meta/mansion/items/MapItemRepairController.h"
#include "game/meta/quests/engine/ActiveQuestData.h"
#include "game/meta/quests/screens/TimedQuestMapIndicator.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(MapItemVisualController);

void MapItemVisualController::Describe(Description<MapItemVisualController>& type) {
  type.Field("item", &MapItemVisualController::item).Field("_itemData", &MapItemVisualController::_itemData);
}

void MapItemVisualController::PreProcess(MapAreaComponent* area) {
  _area = area;
  // A record that is already set, by the field or by SetItemData, is kept and not looked up again.
  if (area && !_itemData) {
    if (const ItemData* const found = area->_itemDataManager->GetItemByTemplateName(item, area->AreaNo)) {
      SetItemData(*found);
    }
  }
  RepairController = Object().GetFirstBelow<MapItemRepairController>(true);
  BaseVisualController = Object().GetFirstBelow<MapItemBaseVisualController>(true);
  if (RepairController) RepairController->PreProcess(*this);
  if (BaseVisualController) BaseVisualController->PreProcess(*this);
}

std::string MapItemVisualController::ItemTemplateName() const {
  // Without a record the parent's name stands in, and without a parent the result is an empty
  // string.
  if (_itemData) return _itemData->templateName;
  return Object().Parent() ? Object().Parent()->Name() : std::string();
}

std::optional<Promise<>> MapItemVisualController::SetBase(bool visible, bool instant) {
  if (BaseVisualController) return BaseVisualController->SetVisualState(visible, instant);
  Log::Error(ItemTemplateName(), " doesn't have a base controller. ", _itemData ? _itemData->id : 0);
  return std::nullopt;
}

// Asks for an animated hide, whatever `instant` the caller received, and drops the promise. The
// promises of SetRepairIndex and CompleteRepair therefore cover only the repair states.
void MapItemVisualController::HideVisibleBase() {
  if (BaseVisualController && BaseVisualController->IsVisible()) BaseVisualController->SetVisualState(false, false);
}

Promise<> MapItemVisualController::SetRepairIndex(int index, bool instant) {
  HideVisibleBase();
  return RepairController ? RepairController->SetRepairState(index, instant) : Promise<>::Done();
}

Promise<> MapItemVisualController::CompleteRepair(bool instant) {
  HideVisibleBase();
  return RepairController ? RepairController->CompleteRepairState(instant) : Promise<>::Done();
}

// The index has no effect here: any value simply hides the ordinary look.
void MapItemVisualController::SetSkinData(int /*index*/) {
  if (BaseVisualController) BaseVisualController->SetVisualState(false, false);
}

// `activeTask` must not be null, since its id is logged without a check.
void MapItemVisualController::ShowIndicator(const std::shared_ptr<ActiveTask>& activeTask) {
  constexpr float kShareOfHeight = 0.95f;
  if (_timedQuestMapIndicator) return;
  Log::Info("ShowIndicator => activeTask.TaskInfo.Id==== ", activeTask->TaskId);
  GameObject* const canvas = Scenes::Find("WorldCanvas");
  // Falls back to MainCanvas in a scene without a WorldCanvas.
  _timedQuestMapIndicator = GameObject::Spawn("TimedQuestMapIndicator", canvas ? canvas : Scenes::Find("MainCanvas"));
  if (!_timedQuestMapIndicator) return;
  _timedQuestMapIndicator->Get<TimedQuestMapIndicator>()->SetTask(activeTask);
  const Box bounds = KovrinExtensionsMethods::GetMaxBoundsByCollider(Object());
  // With bounds from y 2 to y 6, the indicator sits at 2 + 4 * 0.95 = 5.8, just under the top
  // edge, and centred in x.
  _timedQuestMapIndicator->SetPosition({bounds.Center().x, bounds.min.y + bounds.Size().y * kShareOfHeight, 0});
}

void MapItemVisualController::ConnectTouches(InteractionItemRegister& itemRegister) {
  itemRegister.OnPressed.Add(this, &MapItemVisualController::OnPressed);
  // The area comes from PreProcess, which therefore has to run before the controllers' OnStart.
  // Without an area, presses are still connected, but no manager learns of the register.
  if (_area && _area->_itemInteractionManager) _area->_itemInteractionManager->Register(itemRegister);
}

void MapItemVisualController::OnPressed(ItemVisualBase* piece) {
  if (!piece || !IsAnimatable()) return;
  ItemInteractionVisualHelper::OnPress(piece);
  const ItemAnswer* const answer = Object().Get<ItemAnswer>();
  // The common tap sound is left out if the thing's ItemAnswer has a sound of its own.
  if (!answer || !answer->HasSound()) AudioManager::Play(UIAudioClipEnum::TapItems);
}
