#pragma once

#include "game/meta/mansion/items/ItemVisualBase.h"

// Base class for a look that consists of several pieces. They appear and disappear together.
class MapItemLook : public Component {
 public:
  void PreProcess() { _visualList = PreProcessVisualsOf(Object()); }
  const ItemVisuals& GetVisualList() const { return _visualList; }
  Promise<> SetVisualState(bool visible, bool instant);

 private:
  ItemVisuals _visualList;
};

// One of a thing's repair states. MapItemRepairController shows it.
class MapItemRepairComponent final : public MapItemLook {};
