#pragma once

#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/core/items/Match3BoosterType.h"

// Where hammer, magic wand, cross and bomb may strike, and what they do there.
namespace ToolRules {

bool CanUse(Match3BoosterType tool, SquarePos position);
// False when the square no longer takes the tool, and nothing has happened.
bool Impact(Match3BoosterType tool, SquarePos position);
// Raises the piece's own event, if the square shows one.
void RaiseDropDestroyed(SquarePos position);

}  // namespace ToolRules
