#pragma once

#include "game/board/core/level/BoardManager.h"

// The developers' panel of the board.
class Match3CandyDebugManager final : public BoardManager<Match3CandyDebugManager> {
 public:
  // Whether a tap does something else than play.
  bool IsActionModeOn() const { return false; }
};
