#pragma once

class Game;

// What a player gives for a level that he has nearly won, and what he can spare for the rest. The careful one keeps
// enough for the next such level; with MANOR_MONTH_CARELESS=1 he keeps nothing.
namespace Purse {

bool IsCareless();
bool CanSpare(int price);
// On the board, or under the popup that offers moves.
bool IsNearlyWon();
bool IsWorthMoves(Game& game);
// He has a tool for each thing that is missing, and hardly a move.
bool WantsTools();
// Each strikes where it serves a goal best.
void StrikeWithTools(Game& game);

}  // namespace Purse
