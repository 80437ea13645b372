#pragma once

#include <vector>

#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/tilematch/board/LevelRepresentation.h"

namespace tilematch {

// One tween that grows many tiles, each after its own random delay. Start it with StartTween, because Start would
// change its duration.
class OptimisedTilesScaleTweenCase final : public TweenCase {
 public:
  OptimisedTilesScaleTweenCase(LevelRepresentation::TileList tiles, float scaleDuration, float minDelay,
                               float maxDelay);

  bool Validate() override { return true; }
  void Invoke(float deltaTime) override;
  void DefaultComplete() override;

 private:
  LevelRepresentation::TileList tiles;
  // The delay of each tile, as a share of the tween's duration.
  std::vector<float> delays;
  float scaleDuration;
};

// One tween that grows all tiles of a board, the bottom layer first. Kill it before the board is removed.
class OptimisedTilesSimpleScaleTweenCase final : public TweenCase {
 public:
  OptimisedTilesSimpleScaleTweenCase(LevelRepresentation& levelRepresentation, float scaleDuration, float elementDelay,
                                     float layerDelay);

  bool Validate() override { return true; }
  void Invoke(float deltaTime) override;
  void DefaultComplete() override;

 private:
  LevelRepresentation& levelRepresentation;
  LevelRepresentation::TileList tiles;
  // These two are in seconds: when each tile starts to grow, and when the tiles of each layer show whether they are
  // free.
  std::vector<float> startTime;
  std::vector<float> layerTime;
  float scaleDuration;
  int currentLayer;
};

}  // namespace tilematch
