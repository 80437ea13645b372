#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/board/core/kinds/SquareGroupBlockType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// A lolly under the ice on the floor. `basePosition` is the right end of a lolly that lies across, and the top of an
// upright one.
class ChocoKulfiItem {
 public:
  // Returns for example "ChocoKulfi2x1H [3,4]".
  std::string ToString() const;

  SquarePos basePosition;
  ChocoKulfiEnum type = ChocoKulfiEnum::None;
  std::vector<SquarePos> templatePositions;
};

using ChocoKulfiPtr = std::shared_ptr<ChocoKulfiItem>;

namespace ChocoKulfiItemFactory {

// Builds a lolly of this shape. With ChocoKulfiEnum::None it has no squares.
ChocoKulfiPtr Create(SquarePos basePosition, ChocoKulfiEnum type);
// Whether a lolly of this shape fits here: IsValidPosition must be true for all its squares.
bool CanCreate(SquarePos basePosition, ChocoKulfiEnum type);
// True for a playable square in the active area of the board.
bool IsValidPosition(SquarePos position);

}  // namespace ChocoKulfiItemFactory
