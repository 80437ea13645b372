#pragma once

#include <span>

#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The carpet that matches and power-ups spread under the pieces.
class BackCarpetClothManager final : public BoardManager<BackCarpetClothManager> {
 public:
  bool HasBackCarpet(SquarePos /*position*/) const { return false; }
  void CrateBackCarpetImmediate(SquarePos /*position*/) {}
  void TryCreateBackCarpets(std::span<const SquarePos> /*positions*/) {}
};
