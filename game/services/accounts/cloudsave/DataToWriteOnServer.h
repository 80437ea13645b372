#pragma once

#include "engine/cloud/FieldValue.h"

// The fields of the seven progress documents, from what this device holds now.
namespace DataToWriteOnServer {

Fields GetDataModel();
Fields GetGlobalData();
Fields GetMapObjectsData();
Fields GetScrollDataModels();
Fields GetMainTaskLockUnlocksData();
Fields GetGameOtherStringData();
Fields GetGameOtherIntData();
// Whether he has been told of something once since this device last knew the copy. That changes no balance, and his
// other device would tell him again.
bool HasUnsavedMarks();
// Whether a scene has become due or was watched since then. With it goes a task, which changes no balance when its
// stars were paid before its countdown.
bool HasUnsavedScenes();

}  // namespace DataToWriteOnServer
