#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"

class MyBoardItemSquareModel;

// The board in words, for the driver's verbs and for tests.
namespace BoardSight {

bool HasBoard();
// "r", "H", "?" for the common pieces, else the kind's name; and the way back.
std::string WordOf(DropItemType piece);
std::optional<DropItemType> PieceOf(std::string_view word);
// The piece and the obstacles of the container: "b+CrossRope1"; "." for nothing, "#" for a hole.
std::string WordOf(const MyBoardItemSquareModel& square);
// The animation keys and the locks of squares.
std::vector<std::string> Held();
// Nothing is held, and no area slides or waits to.
bool IsQuiet();
// A test for Game::Until: quiet for longer than the board's own waiters poll.
std::function<bool()> Settled();
// Every square with all that the managers keep on it, the top row first; then moves, state, goals and what is held.
std::string Describe();

}  // namespace BoardSight
