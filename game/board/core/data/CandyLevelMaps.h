#pragma once

#include <map>
#include <vector>

#include "game/board/core/data/CandyLevelsAllInfo.h"

// The catalogue's entries of one level number and type.
struct CandyLevelListByGroup {
  void Add(const CandyLevelInfo& info) { candyLevelInfoList.push_back(info); }
  // The first entry that is open to all of these groups, or none.
  const CandyLevelInfo* GetActiveLevelInfoData(TestGroupEnum activeTestGroup) const;

  std::vector<CandyLevelInfo> candyLevelInfoList;
};

struct CandyLevelMapByNumber {
  CandyLevelListByGroup& Prepare(int levelNo) { return candyLevelMap[levelNo]; }
  const CandyLevelListByGroup* Get(int levelNo) const;

  std::map<int, CandyLevelListByGroup> candyLevelMap;
};

struct CandyLevelMapByTypeProvided {
  // An empty map for each type.
  void Init();
  CandyLevelMapByNumber& Get(CandyLevelTypeEnum type) { return candyLevelMap[type]; }
  // A level without entries is easy.
  CandyLevelDifficulty Get(CandyLevelTypeEnum type, int levelNo) const;

  std::map<CandyLevelTypeEnum, CandyLevelMapByNumber> candyLevelMap;
};
