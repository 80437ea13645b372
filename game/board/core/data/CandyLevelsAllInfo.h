#pragma once

#include <cstdint>
#include <vector>

#include "game/board/core/kinds/CandyLevelTypeEnum.h"

template <class T>
class Description;

// One entry of the catalogue of levels. A level may have several entries of the same type, one for each group of
// players.
struct CandyLevelInfo {
  static void Describe(Description<CandyLevelInfo>& type);

  int levelNo = 0;
  CandyLevelTypeEnum canyLeveltype{};
  CandyLevelDifficulty candyLevelDifficultyType{};
  TestGroupEnum testGroupEnum{};
};

// The catalogue: which levels there are, and how difficult they are.
struct CandyLevelsAllInfo {
  static void Describe(Description<CandyLevelsAllInfo>& type);
  // For level authors. Opens all levels of the type MainUser to every group of players.
  void SetData();

  int64_t updateTime = 0;
  int versionCode = 0;
  std::vector<CandyLevelInfo> candyLevelInfos{};
};
