/*
 * Turns a lolly's shape and base square into the squares it covers. ShapeOf lists offsets from the
 * base, Create shifts them onto the board, and CanCreate tests the same offsets without building a
 * lolly.
 */
#include "game/board/blocks/kulfi/ChocoKulfiItem.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "game/board/core/squares/MyBoardManager.h"

namespace {

std::vector<SquarePos> ShapeOf(ChocoKulfiEnum type) {
  using enum ChocoKulfiEnum;
  switch (type) {
    case ChocoKulfi2x1H: return {{0, 0}, {-1, 0}};
    case ChocoKulfi2x1V: return {{0, 0}, {0, -1}};
    case ChocoKulfi3x1H: return {{0, 0}, {-1, 0}, {-2, 0}};
    case ChocoKulfi3x1V: return {{0, 0}, {0, -1}, {0, -2}};
    // The wide shapes add a second row below the base or, when upright, a second column to its
    // right.
    case ChocoKulfi5x2H:
      return {{0, 0}, {0, -1}, {-1, 0}, {-2, 0}, {-3, 0}, {-4, 0}, {-1, -1}, {-2, -1}, {-3, -1}, {-4, -1}};
    case ChocoKulfi5x2V:
      return {{0, 0}, {1, 0}, {0, -1}, {0, -2}, {0, -3}, {0, -4}, {1, -1}, {1, -2}, {1, -3}, {1, -4}};
    default: return {};
  }
}

}  // namespace

std::string ChocoKulfiItem::ToString() const { return Concat(EnumName(type), " ", basePosition); }

ChocoKulfiPtr ChocoKulfiItemFactory::Create(SquarePos basePosition, ChocoKulfiEnum type) {
  auto item = std::make_shared<ChocoKulfiItem>(ChocoKulfiItem{basePosition, type, ShapeOf(type)});
  // A ChocoKulfi2x1H on (3,4) changes from (0,0) and (-1,0) to (3,4) and (2,4).
  for (SquarePos& cell : item->templatePositions) cell = basePosition + cell;
  return item;
}

bool ChocoKulfiItemFactory::CanCreate(SquarePos basePosition, ChocoKulfiEnum type) {
  // For a type without a shape the list is empty and all_of is true, so the base square alone
  // decides.
  return IsValidPosition(basePosition) &&
         std::ranges::all_of(ShapeOf(type), [&](SquarePos cell) { return IsValidPosition(basePosition + cell); });
}

bool ChocoKulfiItemFactory::IsValidPosition(SquarePos position) {
  return MyBoardManager::Instance->ValidatePosition(position) && position.squareItemModel()->IsPlayable();
}
