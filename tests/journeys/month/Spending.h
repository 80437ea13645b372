#pragma once

class Game;

// Decides what the player pays for. A careful player pays for a level that is nearly won, and otherwise keeps enough
// coins for the next such level. With MANOR_MONTH_CARELESS=1 the player keeps nothing.
namespace Spending {

bool IsCareless();
bool CanSpare(int price);
// Whether to buy more moves. A player who has won several levels in a row also pays if more is missing.
bool IsWorthMoves(Game& game, int winsInARow);
// True if there are hardly any moves left and little is missing, and the player has a tool or the coins for one.
bool WantsTools();
// Uses the tools where they help the goals most.
void StrikeWithTools(Game& game);

}  // namespace Spending
