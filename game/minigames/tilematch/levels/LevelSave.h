#pragma once

#include "engine/objects/Description.h"
#include "game/minigames/kit/save/GlobalSave.h"

namespace tilematch {

// The player's progress; all indices count from 0.
struct LevelSave final : ISaveObject {
  static void Describe(Description<LevelSave>& type) {
    type.Field("MaxReachedLevelIndex", &LevelSave::MaxReachedLevelIndex)
        .Field("RealLevelIndex", &LevelSave::RealLevelIndex)
        .Field("DisplayLevelIndex", &LevelSave::DisplayLevelIndex)
        .Field("IsPlayingRandomLevel", &LevelSave::IsPlayingRandomLevel)
        .Field("LastPlayerLevelIndex", &LevelSave::LastPlayerLevelIndex);
  }

  // The next one to be won for the first time.
  int MaxReachedLevelIndex = 0;
  // The authored level behind the one that is shown.
  int RealLevelIndex = 0;
  int DisplayLevelIndex = 0;
  bool IsPlayingRandomLevel = false;
  int LastPlayerLevelIndex = -1;
};

}  // namespace tilematch
