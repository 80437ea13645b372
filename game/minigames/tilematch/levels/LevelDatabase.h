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
  // The first level with this kind of tile. Here, levels count from 0.
  int availableFromLevel = 0;
  int collectionID = 0;
  Pool pool;
  int index = 0;
};

struct BackgroundData {
  static void Describe(Description<BackgroundData>& type);

  TemplatePtr backgroundTemplate;
  // The first level with this background. Here, levels count from 1.
  int availableFromLevel = 1;
  int collectionId = 0;
};

// The level file, which `tools/content/tilematch.py` creates from `content/tilematch/levels.txt`.
struct LevelList {
  static void Describe(Description<LevelList>& type) { type.Field("levels", &LevelList::levels); }

  std::vector<LevelData> levels;
};

// All levels, kinds of tiles, effects and backgrounds. GetLevel and GetTile return null if there is no such index.
struct LevelDatabase {
  static void Describe(Description<LevelDatabase>& type);

  // Call this once in a scene. Creates the pools, and one sample of each effect.
  void Initialise();

  int AmountOfLevels() const { return int(levels->levels.size()); }
  const LevelData* GetLevel(int index) const {
    return index >= 0 && index < AmountOfLevels() ? &levels->levels[index] : nullptr;
  }
  TileData* GetTile(int index) { return index >= 0 && index < std::ssize(tiles) ? &tiles[index] : nullptr; }
  // Returns the index of the level to load. Up to the last level, that is `displayLevelNumber`, which counts from 0.
  // After that, it is a random level with `useInRandomizer`, or the last one if the player replays it.
  int GetRandomLevelIndex(int displayLevelNumber, int lastPlayedLevelNumber, bool replayingLevel) const;
  std::vector<TileData*> AvailableForLevel(const LevelData& level);
  std::vector<TileData*> AvailableForLevel(int levelId);
  const BackgroundData* GetLastAvailableBackgroundData(int maxReachedLevelIndex) const;

  // For level designers: sets the number of tile kinds in every level, so that it suits the level's size.
  void AdjustLevelsDifficulty();
  static float GetDifficulty(int setsAmount, int layersAmount);

  std::shared_ptr<LevelList> levels;
  std::vector<TileData> tiles;
  std::vector<TemplatePtr> tileEffects;
  std::vector<BackgroundData> backgroundData;
  std::vector<Ref<TileEffect>> effectSamples;
};

// For level tools: levels that are to be added to a database. The game doesn't use this.
struct LevelsImporter {
  static void Describe(Description<LevelsImporter>& type) {
    type.Field("levelsToImport", &LevelsImporter::levelsToImport)
        .Field("levelDatabase", &LevelsImporter::levelDatabase);
  }

  std::vector<LevelData> levelsToImport;
  std::shared_ptr<LevelDatabase> levelDatabase;
};

}  // namespace tilematch
