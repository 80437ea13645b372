/*
 * Picks the level, the tile kinds and the background that fit the player's progress, and prepares
 * the pools and effect samples. The chosen kinds are pointers into `tiles`, so that vector must
 * not grow or shrink while they are in use. Level numbers count from 0 for levels and tiles, but
 * from 1 for backgrounds.
 */
#include "game/minigames/tilematch/levels/LevelDatabase.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/pool/PoolManager.h"
#include "game/minigames/tilematch/board/TileEffect.h"

namespace tilematch {

void TileData::Describe(Description<TileData>& type) {
  type.Field("template", &TileData::tileTemplate)
      .Field("face", &TileData::face)
      .Field("availableFromLevel", &TileData::availableFromLevel)
      .Field("collectionID", &TileData::collectionID);
}

void TileData::Initialise(int place) {
  index = place;
  // The index keeps the pool names apart when two kinds use the same template.
  pool = Pool({Concat("Tile_", tileTemplate->Name(), "_", index), tileTemplate, 0, true});
}

void BackgroundData::Describe(Description<BackgroundData>& type) {
  type.Field("backgroundTemplate", &BackgroundData::backgroundTemplate)
      .Field("availableFromLevel", &BackgroundData::availableFromLevel)
      .Field("collectionId", &BackgroundData::collectionId);
}

void LevelDatabase::Describe(Description<LevelDatabase>& type) {
  type.Field("levels", &LevelDatabase::levels)
      .Field("tiles", &LevelDatabase::tiles)
      .Field("tileEffects", &LevelDatabase::tileEffects)
      .Field("backgroundData", &LevelDatabase::backgroundData);
}

void LevelDatabase::Initialise() {
  for (int index = 0; index < std::ssize(tiles); ++index) tiles[index].Initialise(index);
  // Without this, a repeated call would add its samples behind the earlier ones.
  effectSamples.clear();
  for (const TemplatePtr& effect : tileEffects) {
    TileEffect& sample = *effectSamples.emplace_back(effect->Spawn<TileEffect>(PoolManager::ObjectsContainer()));
    sample.Object().SetActive(false);
    sample.Initialise();
  }
}

int LevelDatabase::GetRandomLevelIndex(int displayLevelNumber, int lastPlayedLevelNumber, bool replayingLevel) const {
  if (GetLevel(displayLevelNumber)) return displayLevelNumber;
  // The number is returned unchecked, so the caller must pass the index of an existing level.
  if (replayingLevel) return lastPlayedLevelNumber;
  std::vector<int> marked;
  for (int index = 0; index < AmountOfLevels(); ++index) {
    if (GetLevel(index)->useInRandomizer) marked.push_back(index);
  }
  // If no level is marked, the draw is from all levels.
  return marked.empty() ? Random::Range(0, AmountOfLevels()) : CoreExtensions::GetRandomItem(marked);
}

std::vector<TileData*> LevelDatabase::AvailableForLevel(const LevelData& level) {
  for (int index = 0; index < AmountOfLevels(); ++index) {
    // Compares addresses, not contents. A level from outside this database, or a copy, gets the
    // kinds of level 0.
    if (GetLevel(index) == &level) return AvailableForLevel(index);
  }
  return AvailableForLevel(0);
}

std::vector<TileData*> LevelDatabase::AvailableForLevel(int levelId) {
  // `at` throws if there is no such level. At least one kind is wanted, even if the level says 0.
  const size_t wanted = std::max(levels->levels.at(levelId).elementsPerLevel, 1);
  std::vector<TileData*> kinds;
  for (TileData& kind : tiles) {
    if (kind.availableFromLevel <= levelId) kinds.push_back(&kind);
  }
  if (kinds.size() <= wanted) return kinds;
  // With 12 available kinds and 8 wanted, shuffling before the cut gives a random 8. If there
  // aren't too many, all are returned in their order in `tiles`.
  CoreExtensions::Shuffle(kinds);
  kinds.resize(wanted);
  return kinds;
}

const BackgroundData* LevelDatabase::GetLastAvailableBackgroundData(int maxReachedLevelIndex) const {
  if (backgroundData.empty()) return nullptr;
  const int levelNumber = maxReachedLevelIndex + 1;
  if (backgroundData.back().availableFromLevel <= levelNumber) return &backgroundData.back();
  // Needs a list sorted by `availableFromLevel`. With backgrounds from levels 1, 10 and 20, index
  // 9 is level 10, and the search stops at 20 and returns the one from 10. Null is left for a
  // single background that isn't reached yet.
  for (size_t i = 1; i < backgroundData.size(); ++i) {
    if (backgroundData[i].availableFromLevel > levelNumber) return &backgroundData[i - 1];
  }
  return nullptr;
}

void LevelDatabase::AdjustLevelsDifficulty() {
  for (LevelData& level : levels->levels) {
    // Turns Difficulty around: 24 sets in 3 layers draw 2 to 2.4, which gives 12 to 10 kinds. The
    // draw is random, so each call can change the numbers.
    level.elementsPerLevel =
        int(std::nearbyint(float(level.SetsAmount()) / GetDifficulty(level.SetsAmount(), level.AmountOfLayers())));
  }
}

float LevelDatabase::GetDifficulty(int setsAmount, int layersAmount) {
  const auto draw = [](float least, float most) { return std::nearbyint(Random::Range(least, most) * 10) / 10; };
  // Few sets or few layers are enough for the easier range: 50 sets in 2 layers still draw from 1
  // to 1.7.
  if (setsAmount < 20 || layersAmount <= 2) return draw(1, 1.7f);
  if (setsAmount < 30 || layersAmount <= 3) return draw(2, 2.4f);
  if (setsAmount < 40 || layersAmount <= 4) return draw(2.4f, 3.2f);
  return draw(3, 4);
}

}  // namespace tilematch
