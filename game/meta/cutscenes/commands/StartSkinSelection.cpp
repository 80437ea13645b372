/*
 * Completes at once without showing anything. A normal run first logs an error with the command's
 * data, whereas a run at startup reads the data and logs nothing.
 */
#include "game/meta/cutscenes/commands/StartSkinSelection.h"

#include "engine/objects/Log.h"
#include "game/meta/mansion/items/ItemDataManager.h"

REGISTER(StartSkinSelection);

void StartSkinSelection::Describe(Description<StartSkinSelection>& type) {
  type.InjectOptional(&StartSkinSelection::_itemDataManager);
}

void StartSkinSelection::ProcessCommandData() {
  _item = _itemDataManager->GetItemById(commandData.GetIntParam("ItemId"));
}

void StartSkinSelection::Execute() {
  Log::Error(_item ? "There are no skins to choose from: " : "There is no such item, and so no skins: ", commandData);
  Complete();
}

void StartSkinSelection::ExecuteStartup() {
  ProcessCommandData();
  Complete();
}
