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

}  // namespace DataToWriteOnServer
