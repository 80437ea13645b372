#pragma once

#include <cstdint>
#include <vector>

#include "game/board/core/kinds/CandyLevelTypeEnum.h"

template <class T>
class Description;

// A level may have several entries of one type, one for each group of players.
struct CandyLevelInfo {
  static void Describe(Description<CandyLevelInfo>& type);

  int levelNo = 0;
  CandyLevelTypeEnum canyLeveltype{};
  CandyLevelDifficulty candyLevelDifficultyType{};
  TestGroupEnum testGroupEnum{};
};

// The catalogue of levels.
struct CandyLevelsAllInfo {
  static void Describe(Description<CandyLevelsAllInfo>& type);
  // For authors: opens every main level to all groups.
  void SetData();

  int64_t updateTime = 0;
  int versionCode = 0;
  std::vector<CandyLevelInfo> candyLevelInfos{};
};
