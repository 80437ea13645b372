/*
 * Shows one numbered repair state and keeps that state's pieces in the touch register. PreProcess
 * collects the states and has to run before the other calls; SetRepairState then swaps the old
 * state's pieces in the register for the new one's. Showing one state and hiding them all both go
 * through ShowStates, which makes the change instant if the thing isn't animatable.
 */
#include "game/meta/mansion/items/MapItemRepairController.h"

#include "engine/objects/GameObject.h"
#include "game/meta/mansion/items/ItemInteractionVisualHelper.h"
#include "game/meta/mansion/items/MapItemLooks.h"
#include "game/meta/mansion/items/MapItemVisualController.h"

REGISTER(MapItemRepairController);

void MapItemRepairController::PreProcess(MapItemVisualController& mainController) {
  _mainController = &mainController;
  _repairStateList.clear();
  for (MapItemRepairComponent* const state : Object().GetBelow<MapItemRepairComponent>(true)) {
    state->PreProcess();
    _repairStateList.push_back(state);
  }
  // Only state 0 can count as shown from the start. Otherwise the index stays as it was, at first
  // -1, for which PiecesOf gives an empty list.
  if (!_repairStateList.empty() && _repairStateList[0]->Object().IsActive()) _activeRepairIndex = 0;
  _itemInteractionRegister = &Object().GetOrAdd<InteractionItemRegister>();
  _itemInteractionRegister->RemoveAllItems();
  _itemInteractionRegister->AddItems(PiecesOf(_activeRepairIndex));
}

void MapItemRepairController::OnStart() {
  if (!_mainController) return;
  _itemInteractionRegister->OnHoldEnd.Add(this, &MapItemRepairController::OnHoldEnd);
  _mainController->ConnectTouches(*_itemInteractionRegister);
}

Promise<> MapItemRepairController::SetRepairState(int repairIndex, bool instant) {
  const Promise<> shown = ShowStates(instant, [repairIndex](int index) { return index == repairIndex; });
  // The pieces of the active state are registered already, so a repeated index leaves the register
  // alone.
  if (repairIndex != _activeRepairIndex) {
    _itemInteractionRegister->RemoveItems(PiecesOf(_activeRepairIndex));
    _itemInteractionRegister->AddItems(PiecesOf(repairIndex));
  }
  _activeRepairIndex = repairIndex;
  return shown;
}

// Leaves the active index and the register as they are; only the looks change.
Promise<> MapItemRepairController::SetVisualState(bool visible, bool instant) {
  return ShowStates(instant, [visible](int) { return visible; });
}

Promise<> MapItemRepairController::ShowStates(bool instant, const std::function<bool(int)>& isShown) {
  std::vector<Promise<>> changes;
  for (size_t i = 0; i < _repairStateList.size(); ++i) {
    changes.push_back(
        _repairStateList[i]->SetVisualState(isShown(int(i)), instant || !_mainController->IsAnimatable()));
  }
  return AllOf(changes);
}

ItemVisuals MapItemRepairController::PiecesOf(int index) const {
  // The cast turns -1 into a very large number, so this single comparison rejects negative indexes
  // as well as those past the end.
  return size_t(index) < _repairStateList.size() ? _repairStateList[index]->GetVisualList() : ItemVisuals();
}

void MapItemRepairController::OnHoldEnd(ItemVisualBase* piece) {
  if (!piece || !_mainController->IsAnimatable()) return;
  for (const Ref<ItemVisualBase>& each : PiecesOf(_activeRepairIndex)) ItemInteractionVisualHelper::OnPress(each);
}
