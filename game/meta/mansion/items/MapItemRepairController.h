#pragma once

#include "game/meta/mansion/items/InteractionItemRegister.h"

class MapItemRepairComponent;
class MapItemVisualController;

// Shows one of the repair states below it, which count in the order of the tree.
class MapItemRepairController final : public Component {
 public:
  void PreProcess(MapItemVisualController& mainController);
  Promise<> SetRepairState(int repairIndex, bool instant);
  // Of all states.
  Promise<> SetVisualState(bool visible, bool instant);
  Promise<> CompleteRepairState(bool instant) { return SetVisualState(false, instant); }

  void OnStart() override;

 private:
  Promise<> ShowStates(bool instant, const std::function<bool(int)>& isShown);
  // Empty for an index without a state.
  ItemVisuals PiecesOf(int index) const;
  void OnHoldEnd(ItemVisualBase* piece);

  Ref<MapItemVisualController> _mainController;
  std::vector<Ref<MapItemRepairComponent>> _repairStateList;
  int _activeRepairIndex = -1;
  Ref<InteractionItemRegister> _itemInteractionRegister;
};
