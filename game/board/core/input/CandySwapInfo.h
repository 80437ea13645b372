#pragma once

#include <optional>

#include "game/board/core/hints/GameplayCandyHintsManager.h"

// A move that an automatic player could make, and its score. Moves with the same `score` are compared by `subScore`.
struct CandySwapInfo {
  float score = 0;
  float subScore = 0;
  std::optional<ComboHint> comboHint;
  std::optional<SquarePos> powerUpHint;
  SquarePos powerUpSwapDiff = SquarePos::Self;
  std::optional<FittedHintTemplate> swapHint;
};
