#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// What flies from a reward to the board.
NAMED_ENUM(JumpObjType, Move = 1, Bomb, Propeller, MultiColorBooster, RocketHorizontal, RocketVertical);

struct PowerUpSprite {
  static void Describe(Description<PowerUpSprite>& type);

  DropItemType PowerupType = DropItemType::None;
  SpritePtr Sprite;
};

namespace GameUtilities {

// "-" for what is neither a colour nor a power-up.
std::string GetNameFromDropType(DropItemType type);
// Adds a square of the running board that is neither void nor listed already; tells whether it did.
bool TryAdd(std::vector<SquarePos>& list, SquarePos position);

}  // namespace GameUtilities

namespace CustomExtensionMethods {

// Whatever is no other power-up flies as a propeller.
JumpObjType GetJumpType(DropItemType type);

}  // namespace CustomExtensionMethods
