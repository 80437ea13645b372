#pragma once

#include "engine/objects/Description.h"
#include "game/minigames/kit/save/GlobalSave.h"

namespace tilematch {

// The player's progress. All levels count from 0.
struct LevelSave final : ISaveObject {
  static void Describe(Description<LevelSave>& type) {
    type.Field("MaxReachedLevelIndex", &LevelSave::MaxReachedLevelIndex)
        .Field("RealLevelIndex", &LevelSave::RealLevelIndex)
        .Field("DisplayLevelIndex", &LevelSave::DisplayLevelIndex)
        .Field("IsPlayingRandomLevel", &LevelSave::IsPlayingRandomLevel)
        .Field("LastPlayerLevelIndex", &LevelSave::LastPlayerLevelIndex);
  }

  // The first level that the player hasn't won yet.
  int MaxReachedLevelIndex = 0;
  // The level of the database that is loaded as level `DisplayLevelIndex`. They differ once the player has won all
  // levels and gets random ones.
  int RealLevelIndex = 0;
  int DisplayLevelIndex = 0;
  bool IsPlayingRandomLevel = false;
  int LastPlayerLevelIndex = -1;
};

}  // namespace tilematch
