/*
 * Links a thing to the area above it and to the visual controller below it. PreProcess must run
 * before the two getters return anything.
 */
#include "game/meta/mansion/items/MapItemBase.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/meta/mansion/episodes/MapAreaComponent.h"
#include "game/meta/mansion/items/MapItemVisualController.h"

REGISTER(MapItemBase);

void MapItemBase::PreProcess() {
  _area = Object().GetAbove<MapAreaComponent>();
  _visualController = Object().GetFirstBelow<MapItemVisualController>(true);
  // The area stays set in this case, but VisualController returns null, so callers must be ready
  // for that.
  if (!_visualController) return Log::Error("Missing Visual Component -> ", Object().Path());
  _visualController->PreProcess(_area);
}

MapItemVisualController* MapItemBase::VisualController() const { return _visualController; }

MapAreaComponent* MapItemBase::Area() const { return _area; }
