#include "game/meta/cutscenes/commands/StartSkinSelection.h"

#include "engine/objects/Log.h"

REGISTER(StartSkinSelection);

void StartSkinSelection::Execute() {
  Log::Error("StartSkinSelection:: the item ", _itemId, " has no skins to choose from");
  Complete();
}

void StartSkinSelection::ExecuteStartup() {
  ProcessCommandData();
  Complete();
}
