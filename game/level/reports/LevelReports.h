#pragma once

#include <optional>

// Reports to analytics how levels start and end.
namespace LevelReports {

// Call this when LevelEnterPopup starts a level.
void Started(int level);
// Call this when the moves have run out.
void OutOfMoves();
void GivenUp();
// Call this when the last goal is met. Stores the report of the win, which is sent when the level is paid, or at the
// next start of the game.
void GoalsMet();
// Call this when the level is paid. `stars` is empty if the level has no star reward of its own.
void Won(int coins, std::optional<int> stars);
// Sends the stored report of a win, if there is one.
void SendOwedWin(int coins);

}  // namespace LevelReports
