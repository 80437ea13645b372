#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// What flies to the board when the player gets moves or boosters.
NAMED_ENUM(JumpObjType, Move = 1, Bomb, Propeller, MultiColorBooster, RocketHorizontal, RocketVertical);

struct PowerUpSprite {
  static void Describe(Description<PowerUpSprite>& type);

  DropItemType PowerupType = DropItemType::None;
  SpritePtr Sprite;
};

namespace GameUtilities {

// Returns "-" if the piece is neither a plain candy nor a power-up.
std::string GetNameFromDropType(DropItemType type);
// Adds the square if it is playable, lies in the active area and isn't in the list yet. Returns whether it was added.
bool TryAdd(std::vector<SquarePos>& list, SquarePos position);

}  // namespace GameUtilities

namespace CustomExtensionMethods {

// Returns Propeller for everything that isn't one of the other power-ups.
JumpObjType GetJumpType(DropItemType type);

}  // namespace CustomExtensionMethods
