#pragma once

#include "game/meta/mansion/items/InteractionItemRegister.h"

class MapItemRepairComponent;
class MapItemVisualController;

// Shows one of a thing's repair states. These are the MapItemRepairComponents below this object, numbered from 0 in the
// order of the tree.
class MapItemRepairController final : public Component {
 public:
  void PreProcess(MapItemVisualController& mainController);
  Promise<> SetRepairState(int repairIndex, bool instant);
  // Shows or hides all repair states.
  Promise<> SetVisualState(bool visible, bool instant);
  Promise<> CompleteRepairState(bool instant) { return SetVisualState(false, instant); }

  void OnStart() override;

 private:
  Promise<> ShowStates(bool instant, const std::function<bool(int)>& isShown);
  // Returns the pieces of a repair state, or an empty list if there is no such state.
  ItemVisuals PiecesOf(int index) const;
  void OnHoldEnd(ItemVisualBase* piece);

  Ref<MapItemVisualController> _mainController;
  std::vector<Ref<MapItemRepairComponent>> _repairStateList;
  int _activeRepairIndex = -1;
  Ref<InteractionItemRegister> _itemInteractionRegister;
};
