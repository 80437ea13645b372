#pragma once

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

enum class Match3BoosterType;

// Where each tool may strike, and what it does there. One without a rule strikes nowhere.
namespace ToolRules {

bool CanUse(Match3BoosterType tool, SquarePos position);
// False when the square no longer takes the tool, and nothing has happened.
bool Impact(Match3BoosterType tool, SquarePos position);
// Raises the piece's own event, if the square shows one.
void RaiseDropDestroyed(SquarePos position);

}  // namespace ToolRules
