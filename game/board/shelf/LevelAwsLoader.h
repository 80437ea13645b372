#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/board/core/data/CandyLevelData.h"

// For level authors. Converts a level into the text of a level file, and back.
class LevelAwsLoader final : public Component {
 public:
  static void Describe(Description<LevelAwsLoader>& type);

  // Writes `levelData` as text into `data`.
  void GetJsonData();
  // Reads the text in `data` into `DemolevelData`.
  void SetJsonData();

  CandyLevelData levelData;
  CandyLevelData DemolevelData;
  std::string data;
};
