#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/board/core/kinds/SquareGroupBlockType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// A lolly under the floor ice. Its base square is the right end of a lying one and the top of a standing one.
class ChocoKulfiItem {
 public:
  // "ChocoKulfi2x1H [3,4]"
  std::string ToString() const;

  SquarePos basePosition;
  ChocoKulfiEnum type = ChocoKulfiEnum::None;
  std::vector<SquarePos> templatePositions;
};

using ChocoKulfiPtr = std::shared_ptr<ChocoKulfiItem>;

namespace ChocoKulfiItemFactory {

// None gives an item without squares.
ChocoKulfiPtr Create(SquarePos basePosition, ChocoKulfiEnum type);
// Whether the base square and all others of the shape are valid.
bool CanCreate(SquarePos basePosition, ChocoKulfiEnum type);
// A playable square of the active area.
bool IsValidPosition(SquarePos position);

}  // namespace ChocoKulfiItemFactory
