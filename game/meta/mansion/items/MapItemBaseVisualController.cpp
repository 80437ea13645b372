/*
 * Shows and hides the pieces of a thing's ordinary look and keeps the touch register in step with
 * them. PreProcess has to run first, since it collects the pieces and fetches the register;
 * OnStart then subscribes to holds and hands the register to the main controller. Holds are
 * answered only while that controller calls the thing animatable.
 */
#include "game/meta/mansion/items/MapItemBaseVisualController.h"

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Terms.h"
#include "game/hud/tweens/UITweenHelper.h"
#include "game/meta/mansion/items/ItemInteractionVisualHelper.h"
#include "game/meta/mansion/items/MapItemVisualController.h"

REGISTER(MapItemBaseVisualController);

void MapItemBaseVisualController::PreProcess(MapItemVisualController& mainController) {
  _mainController = &mainController;
  _itemVisualList = PreProcessVisualsOf(Object());
  _visible = Object().IsActive();
  _itemInteractionRegister = &Object().GetOrAdd<InteractionItemRegister>();
  // The register may have existed before, so it is emptied first. Running PreProcess again then
  // doesn't list a piece twice.
  _itemInteractionRegister->RemoveAllItems();
  if (_visible) _itemInteractionRegister->AddItems(_itemVisualList);
}

void MapItemBaseVisualController::OnStart() {
  if (!_mainController) return;
  _itemInteractionRegister->OnHoldStart.Add(this, &MapItemBaseVisualController::OnHoldStart);
  _itemInteractionRegister->OnHoldEnd.Add(this, &MapItemBaseVisualController::OnHoldEnd);
  _mainController->ConnectTouches(*_itemInteractionRegister);
}

Promise<> MapItemBaseVisualController::SetVisualState(bool visible, bool instant) {
  _visible = visible;
  if (_itemInteractionRegister) {
    visible ? _itemInteractionRegister->AddItems(_itemVisualList)
            : _itemInteractionRegister->RemoveItems(_itemVisualList);
  }
  // Without a main controller or an animatable record, the change is instant even if the caller
  // asked for animation.
  instant = instant || !_mainController || !_mainController->IsAnimatable();
  return ChangeVisuals(*this, _itemVisualList, visible, [visible, instant](ItemVisualBase& piece, float) {
    return visible && !instant ? piece.Appear(0) : piece.SetVisualState(visible, instant);
  });
}

void MapItemBaseVisualController::OnHoldStart(ItemVisualBase* piece) {
  constexpr Vec2 kAbove{0, 100};
  constexpr int kRise = 125;
  constexpr float kSeconds = 1.25f;
  const Camera* const camera = Camera::Main();
  if (!piece || !camera || !_mainController->IsAnimatable()) return;
  // The message below says that the thing has no other looks. Furniture that has some is handled by FurnitureHold.
  if (_mainController->GetItemData()->skinnable) return;
  // The offset of 100 is added in screen space, so the message starts equally far from the piece
  // whatever the camera's zoom.
  const Vec2 place = camera->ScreenToWorld(camera->WorldToScreen(piece->Object().Position()) + kAbove);
  UITweenHelper::CreateUITextTween(UITweenHelper::Type::NotSkinnableItem, place,
                                   Terms::Get("ui.tween.itemNotSkinnable"), kRise, kSeconds);
}

void MapItemBaseVisualController::OnHoldEnd(ItemVisualBase* piece) {
  if (!piece || !_mainController->IsAnimatable()) return;
  // A hold on one piece makes the whole look respond, not just the held piece.
  for (const Ref<ItemVisualBase>& each : _itemVisualList) ItemInteractionVisualHelper::OnPress(each);
}
