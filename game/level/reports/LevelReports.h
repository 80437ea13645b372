#pragma once

#include <optional>

// What analytics hear when a level ends. They read the board, and do nothing without one.
namespace LevelReports {

// The moves have run out.
void OutOfMoves();
void GivenUp();
// `stars` is none for a level that has no star of its own.
void Won(int coins, std::optional<int> stars);

}  // namespace LevelReports
