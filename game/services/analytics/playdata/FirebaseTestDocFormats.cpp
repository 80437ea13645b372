/*
 * Moves the record of one level between memory and the local store. InitLevelStructureOf picks the
 * key and loads the record, later changes go to the copy in memory, and SaveCurrentLevelStructure
 * writes it back. Until then the store keeps the old values.
 */
#include "game/services/analytics/playdata/FirebaseTestDocFormats.h"

#include "game/services/analytics/records/AnalyticsRecord.h"

void FirebaseTestDocFormats::InitLevelStructureOf(int mainLevel) {
  CurrentLevel = Concat(Level_ShortCap, mainLevel);
  LevelStructure& level = _LevelStructure.emplace(AnalyticsRecord::Load<LevelStructure>(CurrentLevel));
  level.T_Coin = level.Usc = level.AdsSc = 0;
  level.UPB = {};
  level.UIB = {};
  level.PTarget = {};
}

void FirebaseTestDocFormats::SaveCurrentLevelStructure() {
  // The key is checked too, because Current() can create a record that belongs to no level.
  if (CurrentLevel.empty() || !_LevelStructure) return;
  _LevelStructure->LvlCompleteDate = PlayData::NowText();
  AnalyticsRecord::Save(CurrentLevel, *_LevelStructure);
}

PlayDataBatch FirebaseTestDocFormats::GetDocDataToWriteOnFirebase() {
  SaveCurrentLevelStructure();
  _LevelStructure.reset();
  return GetAllOfflineSavedDataOfLevel();
}

PlayDataBatch FirebaseTestDocFormats::GetAllOfflineSavedDataOfLevel() {
  PlayDataBatch batch;
  for (int level = 0; level <= PlayData::Level(); ++level) {
    const std::string key = Concat(Level_ShortCap, level);
    if (SPrefs::HasKey(key)) batch[key] = Json::Write(SPrefs::GetString(key));
  }
  return batch;
}

void FirebaseTestDocFormats::DeleteAllOfflineSavedData(const PlayDataBatch& Data) {
  // Deletes just the keys in Data, so an empty batch clears only the memory.
  for (const auto& [key, record] : Data) SPrefs::DeleteKey(key);
  _LevelStructure.emplace();
  CurrentLevel.clear();
}
