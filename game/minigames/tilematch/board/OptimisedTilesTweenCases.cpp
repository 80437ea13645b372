/*
 * Grows many tiles with a single tween instead of one per tile. The constructors work out when
 * each tile starts and how long the whole tween lasts, Invoke sets the scales from the tween's
 * progress, and DefaultComplete puts every remaining tile at full size. The board version also
 * hides its tiles at first and reveals layer by layer which are free.
 */
#include "game/minigames/tilematch/board/OptimisedTilesTweenCases.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/minigames/tilematch/board/LayersMatrix.h"
#include "game/minigames/tilematch/board/TileBehavior.h"

namespace tilematch {

OptimisedTilesScaleTweenCase::OptimisedTilesScaleTweenCase(LevelRepresentation::TileList tiles, float scaleDuration,
                                                           float minDelay, float maxDelay)
    : tiles(std::move(tiles)), scaleDuration(scaleDuration) {
  for (size_t i = 0; i < this->tiles.size(); ++i) delays.push_back(Random::Range(minDelay, maxDelay));
  // Lasts until the tile with the longest delay has grown: delays of 0.1 and 0.3 s with a growth
  // of 0.2 s give 0.5 s, and the stored shares become 0.2 and 0.6.
  duration = (delays.empty() ? 0 : std::ranges::max(delays)) + scaleDuration;
  for (float& share : delays) share = duration > 0 ? share / duration : 0;
}

void OptimisedTilesScaleTweenCase::Invoke(float) {
  constexpr float kStartScale = 0.01f;
  for (size_t i = 0; i < tiles.size(); ++i) {
    const float own = InverseLerp(delays[i], delays[i] + scaleDuration, State());
    if (tiles[i]) tiles[i]->Object().SetLocalScale(Lerp(kStartScale, 1.0f, Interpolate(own)));
  }
}

void OptimisedTilesScaleTweenCase::DefaultComplete() {
  for (TileBehavior* const tile : tiles) {
    if (tile) tile->Object().SetLocalScale(1);
  }
}

OptimisedTilesSimpleScaleTweenCase::OptimisedTilesSimpleScaleTweenCase(LevelRepresentation& levelRepresentation,
                                                                       float scaleDuration, float elementDelay,
                                                                       float layerDelay)
    : levelRepresentation(levelRepresentation),
      tiles(levelRepresentation.GetSortedTiles()),
      layerTime(levelRepresentation.Layers().size()),
      scaleDuration(scaleDuration),
      currentLayer(int(layerTime.size()) - 1) {
  // With two filled columns, an element delay of 0.07 and a layer delay of 0.2, the bottom layer
  // uses the start times 0 and 0.07, its layerTime is 0.14, and the next layer begins at 0.34.
  // Empty columns take no time.
  float clock = 0;
  for (int layer = currentLayer; layer >= 0; --layer, clock += layerDelay) {
    const LayerGrid& grid = levelRepresentation.Layers()[layer];
    for (int x = 0; x < grid.Width(); ++x) {
      const size_t before = startTime.size();
      for (int y = 0; y < grid.Height(); ++y) {
        if (grid.Find(x, y)) startTime.push_back(clock);
      }
      if (startTime.size() > before) clock += elementDelay;
    }
    layerTime[layer] = clock;
  }
  // The clock never runs backwards, so the last entry is the latest start.
  duration = startTime.empty() ? 0 : startTime.back() + scaleDuration;
  for (TileBehavior* const tile : tiles) {
    tile->Object().SetLocalScale(0);
    tile->SetState(false, false);
  }
}

void OptimisedTilesSimpleScaleTweenCase::Invoke(float) {
  const float now = State() * duration;
  for (size_t i = 0; i < tiles.size(); ++i) {
    // Times and tiles are matched by index. Both lists run from the bottom layer up, so a tile
    // gets a time of its own layer.
    tiles[i]->Object().SetLocalScale(Interpolate(InverseLerp(startTime[i], startTime[i] + scaleDuration, now)));
  }
  // At most one layer is updated per call. Layers that are still waiting at the end are covered by
  // UpdateStates in DefaultComplete.
  if (currentLayer >= 0 && now >= layerTime[currentLayer]) levelRepresentation.UpdateLayerStates(currentLayer--);
}

void OptimisedTilesSimpleScaleTweenCase::DefaultComplete() {
  for (TileBehavior* const tile : tiles) tile->Object().SetLocalScale(1);
  levelRepresentation.UpdateStates(true);
}

}  // namespace tilematch
