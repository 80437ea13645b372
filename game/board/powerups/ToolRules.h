#pragma once

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

enum class Match3BoosterType;

// The rules of the tools: where each one may strike, and what it does there. A tool without a rule can't strike
// anywhere.
namespace ToolRules {

bool CanUse(Match3BoosterType tool, SquarePos position);
// Uses the tool on the square. Returns false if the square no longer accepts it, or if it had no effect.
bool Impact(Match3BoosterType tool, SquarePos position);
// Tells the piece on the square, if there is one, that it is being destroyed.
void RaiseDropDestroyed(SquarePos position);

}  // namespace ToolRules
