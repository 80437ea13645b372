#pragma once

#include "engine/objects/Component.h"

class MapAreaComponent;
class MapItemVisualController;

// The root of a thing in a room.
class MapItemBase final : public Component {
 public:
  // Links the thing's parts to each other and to its area.
  void PreProcess();
  MapItemVisualController* VisualController() const;
  MapAreaComponent* Area() const;

  void OnCreated() override { PreProcess(); }

 private:
  Ref<MapItemVisualController> _visualController;
  Ref<MapAreaComponent> _area;
};
