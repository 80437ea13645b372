#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/board/core/data/CandyLevelData.h"

// For authors: turns a level into the text of a level file, and such a text back into a level.
class LevelAwsLoader final : public Component {
 public:
  static void Describe(Description<LevelAwsLoader>& type);

  // From levelData to data.
  void GetJsonData();
  // From data to DemolevelData.
  void SetJsonData();

  CandyLevelData levelData;
  CandyLevelData DemolevelData;
  std::string data;
};
