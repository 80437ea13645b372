#pragma once

#include "engine/objects/Description.h"

// The first and the last level of a level pack.
struct LevelBundleBinder {
  static void Describe(Description<LevelBundleBinder>& type) {
    type.Field("StartIndex", &LevelBundleBinder::StartIndex).Field("EndIndex", &LevelBundleBinder::EndIndex);
  }

  bool IsCurrentLevelIsThisBundleLevel(int level) const { return StartIndex <= level && level <= EndIndex; }

  int StartIndex = 0;
  int EndIndex = 0;
};
