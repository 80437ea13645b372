#pragma once

class Game;

// What a player gives for a level that he has nearly won, and what he can spare for the rest. The careful one keeps
// enough for the next such level; with MANOR_MONTH_CARELESS=1 he keeps nothing.
namespace Spending {

bool IsCareless();
bool CanSpare(int price);
// A streak is worth more than a level.
bool IsWorthMoves(Game& game, int winsInARow);
// Little is missing, he has hardly a move, but a tool, or the coins for one.
bool WantsTools();
// Each strikes where it serves a goal best.
void StrikeWithTools(Game& game);

}  // namespace Spending
