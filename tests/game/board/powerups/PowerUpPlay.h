#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/time/Clock.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "tests/driver/BoardPlay.h"

using Goal = Match3TargetItemEnum;

inline MyPowerBoostHandler& PowerUps() { return *MyPowerBoostHandler::Instance; }

inline int Reached(Goal goal) { return Match3MyTargetItemManager::Instance->GetTargetItemBaseModel(goal)->current; }

// A level of nine by nine candies without a match. `words` are put on single squares instead.
inline LevelPicture FullBoard(const std::map<SquarePos, std::string>& words = {}) {
  std::string picture;
  for (int row = 8; row >= 0; --row) {
    for (int col = 0; col < 9; ++col) {
      const auto word = words.find({col, row});
      picture += (word == words.end() ? std::string(1, "rgbyp"[(col + 2 * row) % 5]) : word->second) + " ";
    }
    picture += "\n";
  }
  return LevelPicture(picture);
}

// Waits until obstacles take hits, and then stops gravity. So the squares that an effect clears stay empty and can be
// counted.
inline void Freeze(Board& board) {
  board.game.Advance(0.6);
  Match3BoardGravityController::Instance->DeActiveGravity(MyBoardManager::Instance).Keep();
}

// Returns the rows from the top down, with "." for an empty square and "o" for any other.
inline std::vector<std::string> Holes(const Board& board) {
  std::vector<std::string> rows;
  const CandyLevelModelData& level = *MyBoardManager::Instance->currentLevel;
  for (int row = level.boardHeight - 1; row >= 0; --row) {
    rows.emplace_back();
    for (int col = 0; col < level.boardWidth; ++col) rows.back() += board.At({col, row}).IsEmpty() ? '.' : 'o';
  }
  return rows;
}

inline int CountHoles(const Board& board) {
  int count = 0;
  for (const std::string& row : Holes(board)) count += int(std::ranges::count(row, '.'));
  return count;
}
