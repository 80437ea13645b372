#pragma once

#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// A shape that clears pieces, and the power-up that it makes.
struct Match3BoardItemTemplate {
  Match3BoardItemTemplate& Add(SquarePos position) { return positions.push_back(position), *this; }
  Match3BoardItemTemplate& Priority(int value) { return priority = value, *this; }
  Match3BoardItemTemplate& PowerBoost(DropItemType type) { return powerBoost = type, *this; }
  DropItemType GetPowerBoostType() const { return powerBoost; }

  int priority = 0;
  // The template's cells, as steps from its origin.
  std::vector<SquarePos> positions{};
  DropItemType powerBoost = DropItemType::None;
};

// A template that fits, and the cell of it that lies on the tested square.
struct MyFittedSwapTemplate {
  // The matched squares, in the order of the cells.
  std::vector<SquarePos> SquaresAt(SquarePos tested) const {
    std::vector<SquarePos> squares;
    for (const SquarePos cell : itemtemplate->positions) squares.push_back(tested + cell - itemoffsetPosition);
    return squares;
  }

  // Points into the list that was searched; those of the manager are good for the whole level.
  const Match3BoardItemTemplate* itemtemplate = nullptr;
  SquarePos itemoffsetPosition{};
};
