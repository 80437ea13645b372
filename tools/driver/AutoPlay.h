#pragma once

#include <functional>

class Game;

// Brings the running level to its end without touches.
namespace AutoPlay {

// The beginner mostly makes a simple match that a hint would show. The semi-professional player draws a kind of move,
// such as a combination of power-ups, and makes the best one of that kind.
enum class Skill { Beginner, SemiPro };

// Lets an automatic player play the level, tutorials included. Returns true if the level is won. Also stops if `enough`
// returns true after a move.
bool PlayLevel(Game& game, Skill skill = Skill::SemiPro, const std::function<bool()>& enough = [] { return false; });
// Waits until the board takes input, and then meets all goals at once.
void Win(Game& game);

}  // namespace AutoPlay
