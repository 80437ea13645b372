#pragma once

#include "game/meta/mansion/items/ItemVisualBase.h"

// Pieces that come and go together.
class MapItemLook : public Component {
 public:
  void PreProcess() { _visualList = PreProcessVisualsOf(Object()); }
  const ItemVisuals& GetVisualList() const { return _visualList; }
  Promise<> SetVisualState(bool visible, bool instant);

 private:
  ItemVisuals _visualList;
};

// One of a thing's states of repair.
class MapItemRepairComponent final : public MapItemLook {};
