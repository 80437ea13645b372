/*
 * Looks up a level's catalogue entries by type and then by number, and picks the entry that fits a
 * set of player groups.
 */
#include "game/board/core/data/CandyLevelMaps.h"

const CandyLevelInfo* CandyLevelListByGroup::GetActiveLevelInfoData(TestGroupEnum activeTestGroup) const {
  const int wanted = int(activeTestGroup);
  for (const CandyLevelInfo& info : candyLevelInfoList) {
    // Groups are bits, and an entry must have all the wanted ones: 0110 matches a wanted 0010 but
    // not a wanted 1010.
    if ((int(info.testGroupEnum) & wanted) == wanted) return &info;
  }
  return nullptr;
}

const CandyLevelListByGroup* CandyLevelMapByNumber::Get(int levelNo) const {
  const auto found = candyLevelMap.find(levelNo);
  return found == candyLevelMap.end() ? nullptr : &found->second;
}

void CandyLevelMapByTypeProvided::Init() {
  candyLevelMap.clear();
  for (const CandyLevelTypeEnum type : EnumValues<CandyLevelTypeEnum>()) candyLevelMap.try_emplace(type);
}

CandyLevelDifficulty CandyLevelMapByTypeProvided::Get(CandyLevelTypeEnum type, int levelNo) const {
  const auto levels = candyLevelMap.find(type);
  const CandyLevelListByGroup* const entries = levels == candyLevelMap.end() ? nullptr : levels->second.Get(levelNo);
  // An entry may exist and still be empty, because Prepare adds one on first use.
  if (!entries || entries->candyLevelInfoList.empty()) return CandyLevelDifficulty::EasyLevel;
  return entries->candyLevelInfoList.front().candyLevelDifficultyType;
}
