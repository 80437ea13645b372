#pragma once

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The level's goals, and what flies to them.
class Match3MyTargetItemManager final : public BoardManager<Match3MyTargetItemManager> {
 public:
  bool CanAdd(Match3TargetItemEnum /*type*/) const { return false; }
  bool CanAdd(DropItemType /*type*/) const { return false; }
  bool AreTargetsCompleteWithIntCommitPairs() const { return false; }
  void CreateTween(SquarePos /*position*/, DropItemType /*type*/, float /*appendInterval*/) {}
};
