#pragma once

#include <span>

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class GameObject;

// What moves on a won board while nothing else does. Nobody waits for it.
namespace EndingShow {

// For a skeleton like the cat's.
void Cheer(GameObject& character);
// The pieces at rest hop one after the other, from the lower left.
void Wave();
// Power-ups that are about to be fired hop one after the other, and tremble more and more.
void Charge(std::span<const SquarePos> squares);

}  // namespace EndingShow
