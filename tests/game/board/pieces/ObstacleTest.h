#pragma once

#include <gtest/gtest.h>

#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "tests/driver/BoardPlay.h"

using Goal = Match3TargetItemEnum;
using Source = TriggeredSourceType;

// Waits until every obstacle takes hits again.
inline void SitOutDelay(Board& board) { board.game.Advance(0.8f); }

// Waits until the obstacle takes hits, hits it, and waits until the board has settled.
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

// These two are about the level's first goal: how many pieces it has got, and how many it asks for.
inline int Collected() { return Match3MyTargetItemManager::Instance->currentItembaseTargetsItem[0]->current; }
inline int Wanted() { return Match3MyTargetItemManager::Instance->currentItembaseTargetsItem[0]->amount; }
