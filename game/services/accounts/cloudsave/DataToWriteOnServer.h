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

}  // namespace DataToWriteOnServer
