#pragma once

#include <optional>

#include "game/services/analytics/playdata/LevelStructure.h"
#include "game/services/analytics/playdata/PlayData.h"

// Holds the play data of the current level, and stores it under "LVLKey_" and the level's number.
class FirebaseTestDocFormats {
 public:
  static constexpr char Level_ShortCap[] = "LVLKey_";

  // Returns the record of the current level. If the player hasn't entered a level yet, this is an empty record that is
  // never stored.
  static LevelStructure& Current() { return _LevelStructure ? *_LevelStructure : _LevelStructure.emplace(); }
  // Call this when the player enters a level. Fails, quits and purchases of earlier tries are kept. Coins, boosters,
  // second chances and open goals are counted from 0.
  static void InitLevelStructureOf(int mainLevel);
  static void SaveCurrentLevelStructure();
  // Stores the current record and drops it from memory. Returns all stored records.
  static PlayDataBatch GetDocDataToWriteOnFirebase();
  static PlayDataBatch GetAllOfflineSavedDataOfLevel();
  static void DeleteAllOfflineSavedData(const PlayDataBatch& Data);

 private:
  static inline std::optional<LevelStructure> _LevelStructure;
  // The key under which _LevelStructure is stored. Empty if there is no current level.
  static inline std::string CurrentLevel;
};
