#pragma once

#include <gtest/gtest.h>

#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "tests/driver/BoardPlay.h"

using Goal = Match3TargetItemEnum;
using Source = TriggeredSourceType;

// Until every obstacle takes a hit again.
inline void SitOutDelay(Board& board) { board.game.Advance(0.8f); }

// A hit that is not too early, and all that follows from it.
inline void HitAndSettle(Board& board, SquarePos square, Source source = Source::PowerBoost) {
  SitOutDelay(board);
  board.Hit(square, source);
  board.Settle();
}

inline void SwapAndSettle(Board& board, SquarePos from, SquarePos to) {
  SitOutDelay(board);
  board.Swap(from, to);
  board.Settle();
}

// Of the level's first goal.
inline int Collected() { return Match3MyTargetItemManager::Instance->currentItembaseTargetsItem[0]->current; }
inline int Wanted() { return Match3MyTargetItemManager::Instance->currentItembaseTargetsItem[0]->amount; }
