/*
 * Binds the catalogue's keys to fields, and can open the main levels of a catalogue to more
 * groups.
 */
#include "game/board/core/data/CandyLevelsAllInfo.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"

CHECK_CONTENT("collections/ScriptableLevels/LevelInfoCollection", CandyLevelsAllInfo);

void CandyLevelInfo::Describe(Description<CandyLevelInfo>& type) {
  // The second key is spelt canyLeveltype, and data must use the same spelling to reach the field.
  type.Field("levelNo", &CandyLevelInfo::levelNo)
      .Field("canyLeveltype", &CandyLevelInfo::canyLeveltype)
      .Field("candyLevelDifficultyType", &CandyLevelInfo::candyLevelDifficultyType)
      .Field("testGroupEnum", &CandyLevelInfo::testGroupEnum);
}

void CandyLevelsAllInfo::Describe(Description<CandyLevelsAllInfo>& type) {
  type.Field("updateTime", &CandyLevelsAllInfo::updateTime)
      .Field("versionCode", &CandyLevelsAllInfo::versionCode)
      .Field("candyLevelInfos", &CandyLevelsAllInfo::candyLevelInfos);
}

void CandyLevelsAllInfo::SetData() {
  for (CandyLevelInfo& info : candyLevelInfos) {
    // Replaces the entry's groups instead of adding to them. Entries of other types keep theirs.
    if (info.canyLeveltype == CandyLevelTypeEnum::MainUser) info.testGroupEnum = TestGroupEnum::Group1234;
  }
}
