#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Template.h"
#include "game/minigames/kit/pool/Pool.h"
#include "game/minigames/tilematch/levels/LevelData.h"

namespace tilematch {

class TileEffect;

// One kind of tile.
struct TileData {
  static void Describe(Description<TileData>& type);

  void Initialise(int place);
  void Unload() { pool.ReturnToPoolEverything(true); }
  int GetHashCode() const { return index * (collectionID + 1); }

  TemplatePtr tileTemplate;
  SpritePtr face;
  // From 0.
  int availableFromLevel = 0;
  int collectionID = 0;
  Pool pool;
  int index = 0;
};

struct BackgroundData {
  static void Describe(Description<BackgroundData>& type);

  TemplatePtr backgroundTemplate;
  // From 1.
  int availableFromLevel = 1;
  int collectionId = 0;
};

// The file that the content road makes of content/tilematch/levels.txt.
struct LevelList {
  static void Describe(Description<LevelList>& type) { type.Field("levels", &LevelList::levels); }

  std::vector<LevelData> levels;
};

// Look-ups outside their lists give none.
struct LevelDatabase {
  static void Describe(Description<LevelDatabase>& type);

  // Once in a scene: makes the pools, and one sample of each effect.
  void Initialise();

  int AmountOfLevels() const { return int(levels->levels.size()); }
  const LevelData* GetLevel(int index) const {
    return index >= 0 && index < AmountOfLevels() ? &levels->levels[index] : nullptr;
  }
  TileData* GetTile(int index) { return index >= 0 && index < std::ssize(tiles) ? &tiles[index] : nullptr; }
  // The authored level behind a displayed one; beyond the last, one of those for the randomizer.
  int GetRandomLevelIndex(int displayLevelNumber, int lastPlayedLevelNumber, bool replayingLevel) const;
  std::vector<TileData*> AvailableForLevel(const LevelData& level);
  std::vector<TileData*> AvailableForLevel(int levelId);
  const BackgroundData* GetLastAvailableBackgroundData(int maxReachedLevelIndex) const;

  // For authors: gives every level as many kinds as suit its size.
  void AdjustLevelsDifficulty();
  static float GetDifficulty(int setsAmount, int layersAmount);

  std::shared_ptr<LevelList> levels;
  std::vector<TileData> tiles;
  std::vector<TemplatePtr> tileEffects;
  std::vector<BackgroundData> backgroundData;
  std::vector<Ref<TileEffect>> effectSamples;
};

// For authors' tools: levels that are to go into a database. The game reads none.
struct LevelsImporter {
  static void Describe(Description<LevelsImporter>& type) {
    type.Field("levelsToImport", &LevelsImporter::levelsToImport)
        .Field("levelDatabase", &LevelsImporter::levelDatabase);
  }

  std::vector<LevelData> levelsToImport;
  std::shared_ptr<LevelDatabase> levelDatabase;
};

}  // namespace tilematch
