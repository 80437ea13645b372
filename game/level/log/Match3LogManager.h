#pragma once

#include "game/board/core/level/BoardManager.h"

// Counts what happens in one play of a level.
class Match3LogManager final : public BoardManager<Match3LogManager> {
 public:
  void SaveShuffle() {}
  void SaveCreatedPowerUp() {}
};
