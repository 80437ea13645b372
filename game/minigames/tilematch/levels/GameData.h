#pragma once

#include <algorithm>

#include "engine/math/Vec.h"
#include "engine/objects/Description.h"

namespace tilematch {

struct GameData {
  static void Describe(Description<GameData>& type) {
    type.Field("showTutorial", &GameData::showTutorial)
        .Field("maxTileSize", &GameData::maxTileSize)
        .Field("tileSize", &GameData::tileSize)
        .Field("infiniteLevels", &GameData::infiniteLevels)
        .AfterChange(&GameData::ClampTileSize);
  }

  // The proportions of a tile. Its shorter side is 1.
  Vec2 TileSize() const { return tileSize / std::min(tileSize.x, tileSize.y); }
  void ClampTileSize() {
    for (const int axis : {0, 1}) tileSize[axis] = std::max(1.0f, std::min(tileSize[axis], maxTileSize));
  }

  bool showTutorial = true;
  // The largest size of a tile, in world units.
  float maxTileSize = 1.5f;
  Vec2 tileSize{1, 1};
  // If true, random levels follow after the last one. Otherwise the player returns to the main screen.
  bool infiniteLevels = false;
};

}  // namespace tilematch
