#include "game/level/course/LevelCatalogue.h"

#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

bool LevelCatalogue::HasCurrent(int count) {
  const int last = MyCandyLevelMaster::Instance->GetMaxLevelCount(CandyLevelTypeEnum::MainUser);
  return SPrefs::GetInt(DBKeys::Level) + count - 1 <= last;
}
