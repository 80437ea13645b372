/*
 * Keeps the pieces of an ordinary look together with the register that receives their touches;
 * PreProcess fills both before OnStart uses them.
 */
#pragma once

#include "game/meta/mansion/items/InteractionItemRegister.h"

class MapItemVisualController;

// Shows a thing's ordinary look, as opposed to its repair states.
class MapItemBaseVisualController final : public Component {
 public:
  void PreProcess(MapItemVisualController& mainController);
  Promise<> SetVisualState(bool visible, bool instant);
  bool IsVisible() const { return _visible; }

  void OnStart() override;

 private:
  void OnHoldStart(ItemVisualBase* piece);
  void OnHoldEnd(ItemVisualBase* piece);

  // Starts as the object's active flag in PreProcess, then follows the last SetVisualState call,
  // even while pieces are still animating.
  bool _visible = false;
  Ref<MapItemVisualController> _mainController;
  ItemVisuals _itemVisualList;
  Ref<InteractionItemRegister> _itemInteractionRegister;
};
