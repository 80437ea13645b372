#pragma once

#include <gtest/gtest.h>

#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "tests/driver/BoardPlay.h"

using Goal = Match3TargetItemEnum;

// The top left square of the block in BlockLevel.
inline constexpr SquarePos kMain{0, 1};

// A level in which nothing falls or matches. The three columns on the left are empty, and the block is on their two
// lowest rows.
inline LevelPicture BlockLevel(const std::string& block = ".") {
  return LevelPicture(R"(. . . # r g b
                         . . . # g b r
                         X . . # b r g
                         . . . # r g b)")
      .Legend("X", block);
}

inline int Counted(Goal goal) { return Match3MyTargetItemManager::Instance->GetTargetItemBaseModel(goal)->current; }

inline int HitsLeft(SquarePos square = kMain) {
  const BlockModelPtr block = SquareGroupBlockManager::Instance->GetSquareGroupBlock(square);
  return block ? block->durability : 0;
}

// Hits a square with the mallet. The pauses are so long that every block and ice takes each hit.
inline void Hammer(Board& board, int times, SquarePos square = kMain) {
  for (int i = 0; i < times; ++i) {
    board.game.Advance(1.3);
    board.Hit(square, TriggeredSourceType::Mallet);
  }
}

inline void AddJam(CandyLevelData& level, std::vector<DropItemType> cups, SquarePos at = kMain) {
  level.squareGroupBlocks.push_back({.x = at.SquareCol,
                                     .y = at.SquareRow,
                                     .SquareGroupBlockType = SquareGroupBlockType::JamCupsBlock,
                                     .dropTypes = std::move(cups)});
}
