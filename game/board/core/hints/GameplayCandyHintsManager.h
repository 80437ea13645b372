#pragma once

#include "game/board/core/level/BoardManager.h"

// Shows a move to a player who waits, and asks for a shuffle when there is none.
class GameplayCandyHintsManager final : public BoardManager<GameplayCandyHintsManager> {
 public:
  void ActivateHints() {}
  void DeActivateHints() {}
  void Reset() {}
  bool IsAnySwapPosiblityLeft() const { return false; }
};
