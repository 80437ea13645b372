#pragma once

#include "engine/cloud/FieldValue.h"

// Collects the fields of the seven documents from this device's store.
namespace DataToWriteOnServer {

Fields GetDataModel();
Fields GetGlobalData();
Fields GetMapObjectsData();
Fields GetScrollDataModels();
Fields GetMainTaskLockUnlocksData();
Fields GetGameOtherStringData();
Fields GetGameOtherIntData();
// True if the player was shown something since the last sync that appears only once, such as a new achievement. It
// changes no balance, so nothing else triggers a save, and another device would show it again.
bool HasUnsavedMarks();
// True if a story scene has become due or was watched since the last sync. Its task may have been paid before, so there
// may be no change of a balance that triggers a save.
bool HasUnsavedScenes();

}  // namespace DataToWriteOnServer
