#pragma once

#include <optional>

// What analytics hear of the levels.
namespace LevelReports {

// From the level window.
void Started(int level);
// The moves have run out.
void OutOfMoves();
void GivenUp();
// The last goal has fallen: from here on the win is owed a report, also by the next start.
void GoalsMet();
// `stars` is none for a level that has no star of its own.
void Won(int coins, std::optional<int> stars);
// Unless it has been sent.
void SendOwedWin(int coins);

}  // namespace LevelReports
