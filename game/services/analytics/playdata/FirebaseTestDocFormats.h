#pragma once

#include <optional>

#include "game/services/analytics/playdata/LevelStructure.h"
#include "game/services/analytics/playdata/PlayData.h"

// Holds the record of the level being played, and stores it under "LVLKey_" and the level.
class FirebaseTestDocFormats {
 public:
  static constexpr char Level_ShortCap[] = "LVLKey_";

  // One without a level, which is never stored, while no level has been entered.
  static LevelStructure& Current() { return _LevelStructure ? *_LevelStructure : _LevelStructure.emplace(); }
  // Fails, quits and purchases run on from earlier tries.
  static void InitLevelStructureOf(int mainLevel);
  static void SaveCurrentLevelStructure();
  // Stores the current record and lets go of it; then all that are stored.
  static PlayDataBatch GetDocDataToWriteOnFirebase();
  static PlayDataBatch GetAllOfflineSavedDataOfLevel();
  static void DeleteAllOfflineSavedData(const PlayDataBatch& Data);

 private:
  static inline std::optional<LevelStructure> _LevelStructure;
  // The key of _LevelStructure.
  static inline std::string CurrentLevel;
};
