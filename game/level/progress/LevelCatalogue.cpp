/*
 * Compares level numbers with the highest main level. At level 98, a `count` of 3 asks whether
 * level 100 exists.
 */
#include "game/level/progress/LevelCatalogue.h"

#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

bool LevelCatalogue::Has(int levelNo) {
  return levelNo <= MyCandyLevelMaster::Instance->GetMaxLevelCount(CandyLevelTypeEnum::MainUser);
}

bool LevelCatalogue::HasLevelsLeft(int count) { return Has(SPrefs::GetInt(DBKeys::Level) + count - 1); }
