#pragma once

#include <span>

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class GameObject;

// Animations that fill the waits on a won board. Nothing waits for them to end.
namespace EndingShow {

// Plays the animation "cheer", then "idle". The character needs a skeleton with both, like the cat's.
void Cheer(GameObject& character);
// Lets all idle pieces hop, one after the other from the lower left.
void Wave();
// Lets power-ups hop and then tremble more and more, one after the other. Call this shortly before they are fired.
void Charge(std::span<const SquarePos> squares);

}  // namespace EndingShow
