#pragma once

#include <map>
#include <vector>

#include "game/board/core/data/CandyLevelsAllInfo.h"

// The catalogue's entries for one level, which means one number and one type. The entries are for different groups of
// players.
struct CandyLevelListByGroup {
  void Add(const CandyLevelInfo& info) { candyLevelInfoList.push_back(info); }
  // Returns the first entry that is open to all of these groups, or null.
  const CandyLevelInfo* GetActiveLevelInfoData(TestGroupEnum activeTestGroup) const;

  std::vector<CandyLevelInfo> candyLevelInfoList;
};

struct CandyLevelMapByNumber {
  CandyLevelListByGroup& Prepare(int levelNo) { return candyLevelMap[levelNo]; }
  const CandyLevelListByGroup* Get(int levelNo) const;

  std::map<int, CandyLevelListByGroup> candyLevelMap;
};

struct CandyLevelMapByTypeProvided {
  // Clears the map, then adds an empty entry for each type.
  void Init();
  CandyLevelMapByNumber& Get(CandyLevelTypeEnum type) { return candyLevelMap[type]; }
  // Returns EasyLevel if the catalogue has no entry for the level.
  CandyLevelDifficulty Get(CandyLevelTypeEnum type, int levelNo) const;

  std::map<CandyLevelTypeEnum, CandyLevelMapByNumber> candyLevelMap;
};
