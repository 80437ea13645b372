/*
 * Converts between level data and text, with both directions meeting in the field `data`.
 */
#include "game/board/shelf/LevelAwsLoader.h"

#include "engine/json/Json.h"
#include "game/board/core/data/LevelFile.h"

REGISTER(LevelAwsLoader);

void LevelAwsLoader::Describe(Description<LevelAwsLoader>& type) {
  type.Field("levelData", &LevelAwsLoader::levelData)
      .Field("DemolevelData", &LevelAwsLoader::DemolevelData)
      .Field("data", &LevelAwsLoader::data)
      .Call("GetJsonData", &LevelAwsLoader::GetJsonData)
      .Call("SetJsonData", &LevelAwsLoader::SetJsonData);
}

void LevelAwsLoader::GetJsonData() { data = Json::Write(levelData); }

// The result goes into a second level, so `levelData` stays as it was and can be compared with
// what was read back.
void LevelAwsLoader::SetJsonData() { LevelFile::Read(DemolevelData, data); }
