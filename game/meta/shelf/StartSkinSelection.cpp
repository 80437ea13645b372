#include "game/meta/shelf/StartSkinSelection.h"

#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "game/meta/mansion/items/ItemDataManager.h"
#include "game/meta/mansion/items/MapItemVisualController.h"
#include "game/ports/DevToolsPort.h"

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

// Runs when a developers' tool plays the story by itself, so nobody can choose. The thing gets the skin that the tool
// names.
void StartSkinSelection::ExecutePromo() {
  for (MapItemVisualController* const view : Scenes::FindAll<MapItemVisualController>()) {
    if (_item && view->GetItemData() && view->GetItemData()->id == _item->id)
      view->SetSkinData(DevToolsPort::Get().AutoPlaySkinIndex());
  }
  Complete();
}
