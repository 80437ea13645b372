#pragma once

#include "engine/motion/Animator.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/AllBoardManagers.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "tests/driver/BoardPlay.h"

using Goal = Match3TargetItemEnum;
using Source = TriggeredSourceType;

inline int Collected(Goal goal) { return Match3MyTargetItemManager::Instance->GetTargetItemBaseModel(goal)->current; }

// Waits until the board is quiet and every obstacle takes hits again.
inline void Rest(Board& board) {
  board.Settle();
  board.game.Advance(0.8);
  board.Settle();
}

// Counts a move of the player that changes nothing on the board.
inline void PassMove(Board& board) {
  AllBoardManagers::RegisterMove();
  Rest(board);
}

template <class T = BoardCandyObstacleItemController>
T& ObstacleAt(SquarePos square) {
  using Handler = BoardCandyObstacleItemHandler;
  return dynamic_cast<T&>(*Handler::GetObstacleController(square, Handler::GetPriorObstacleItem(square)));
}

inline DropCandyItemController& PieceAt(SquarePos square) {
  return *DropCandyItemContainerController::Instance->GetDropController(square);
}
