#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"

class MyBoardItemSquareModel;

// Describes the board in words, for the driver's commands and for tests.
namespace BoardSight {

bool HasBoard();
// These two convert between a piece and its word. Common pieces have one letter or sign, such as "r" for a red piece,
// "H" for a horizontal rocket and "?" for a random colour. Others have the name of their type.
std::string WordOf(DropItemType piece);
std::optional<DropItemType> PieceOf(std::string_view word);
// Returns the piece and the obstacles on a square, for example "b+CrossRope1". An empty square is ".", a hole in the
// board is "#".
std::string WordOf(const MyBoardItemSquareModel& square);
// Returns the keys of the animations that run on the board, and the locks of its squares.
std::vector<std::string> Held();
// True if no animation runs, no square is locked, and the board isn't about to slide to another area.
bool IsQuiet();
// Returns a condition for Game::Until, which becomes true when the board has been quiet for half a second. The game
// itself checks only every quarter of a second whether the board is at rest.
std::function<bool()> Settled();
// Returns every square with its pieces and obstacles, the top row first. Then come the moves left, the state, the
// goals, and what Held returns.
std::string Describe();

}  // namespace BoardSight
