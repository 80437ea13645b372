#pragma once

#include <vector>

#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/tilematch/board/LevelRepresentation.h"

namespace tilematch {

// One tween that grows many tiles, each after a delay of its own. Start it with StartTween.
class OptimisedTilesScaleTweenCase final : public TweenCase {
 public:
  OptimisedTilesScaleTweenCase(LevelRepresentation::TileList tiles, float scaleDuration, float minDelay,
                               float maxDelay);

  bool Validate() override { return true; }
  void Invoke(float deltaTime) override;
  void DefaultComplete() override;

 private:
  LevelRepresentation::TileList tiles;
  // As shares of the whole time.
  std::vector<float> delays;
  float scaleDuration;
};

// One tween that grows a whole board from the bottom layer up. It must be killed before the board goes.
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
  // In seconds.
  std::vector<float> startTime;
  std::vector<float> layerTime;
  float scaleDuration;
  int currentLayer;
};

}  // namespace tilematch
