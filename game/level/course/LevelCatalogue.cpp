#include "game/level/course/LevelCatalogue.h"

#include <algorithm>

#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

bool LevelCatalogue::Has(int levelNo) {
  const auto levels = MyCandyLevelMaster::Instance->GetLevelsInfo(CandyLevelTypeEnum::MainUser);
  return levels && std::ranges::find(*levels, levelNo, &CandyLevelInfo::levelNo) != levels->end();
}

bool LevelCatalogue::HasCurrent(int count) { return Has(SPrefs::GetInt(DBKeys::Level) + count - 1); }
