#pragma once

#include "game/board/core/kinds/BoardStateEnum.h"
#include "game/board/core/level/BoardManager.h"

// Whether the level is being played, is won or is lost.
class Match3GameplayStateManager final : public BoardManager<Match3GameplayStateManager> {
 public:
  bool IsUserInterActionLocked() const { return false; }
  bool IsComplete() const { return false; }
  void LockUserInterActionActions() {}
  void UnlockUserInterActions() {}
};
