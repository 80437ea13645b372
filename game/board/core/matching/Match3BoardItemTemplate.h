#pragma once

#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// A shape in which equal pieces match, and the power-up that the match makes.
struct Match3BoardItemTemplate {
  Match3BoardItemTemplate& Add(SquarePos position) { return positions.push_back(position), *this; }
  Match3BoardItemTemplate& Priority(int value) { return priority = value, *this; }
  Match3BoardItemTemplate& PowerBoost(DropItemType type) { return powerBoost = type, *this; }
  DropItemType GetPowerBoostType() const { return powerBoost; }

  int priority = 0;
  // The cells of the shape, relative to its origin.
  std::vector<SquarePos> positions{};
  DropItemType powerBoost = DropItemType::None;
};

// A shape that matches on the board, and the cell of the shape that lies on the tested square.
struct MyFittedSwapTemplate {
  // Returns the matched squares, in the order of the shape's cells.
  std::vector<SquarePos> SquaresAt(SquarePos tested) const {
    std::vector<SquarePos> squares;
    for (const SquarePos cell : itemtemplate->positions) squares.push_back(tested + cell - itemoffsetPosition);
    return squares;
  }

  // Points into the list that was searched, and is valid as long as that list. Those of Match3BoardTemplatesManager
  // never change.
  const Match3BoardItemTemplate* itemtemplate = nullptr;
  SquarePos itemoffsetPosition{};
};
