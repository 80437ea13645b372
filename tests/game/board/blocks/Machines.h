#pragma once

#include <gtest/gtest.h>

#include <string>

#include "game/board/blocks/SquareGroupBlockManager.h"
#include "tests/driver/BoardPlay.h"

// Returns a row with "#" for each square that a block covers, and "." for the others.
inline std::string Covered(int row) {
  std::string marks;
  for (int col = 0; col < MyBoardManager::Instance->currentLevel->boardWidth; ++col)
    marks += SquareGroupBlockManager::Instance->GetSquareGroupBlock({col, row}) ? '#' : '.';
  return marks;
}

// Hits the block on that square, and returns how it has taken the hit.
inline TriggeredCandyResultEnum Strike(SquarePos square, TriggeredSourceType source = TriggeredSourceType::PowerBoost,
                                       DropItemType cause = DropItemType::None) {
  return SquareGroupBlockManager::Instance->DecreaseSquareGroupBlockDurability(square, source, -1, cause);
}

// Expects that all blocks have gone: the row is filled again, and no block's object is left.
inline void ExpectBlocksGone(Board& board, int row) {
  board.game.Advance(1.5);
  board.Settle();
  for (int col = 0; col < MyBoardManager::Instance->currentLevel->boardWidth; ++col)
    EXPECT_NE(board.Drop({col, row}), DropItemType::None) << board.Row(row);
  EXPECT_EQ(SquareGroupBlockManager::Instance->SquareGroupBlockTransformRoot->ChildCount(), 0);
  board.ExpectNothingHeld();
}
