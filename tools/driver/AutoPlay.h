#pragma once

#include <functional>

class Game;

// The running level, brought to its end without a finger.
namespace AutoPlay {

// A beginner makes the moves that he sees, the semi-professional the better ones.
enum class Skill { Beginner, SemiPro };

// Plays, tutorials included, until the level is won (true) or lost; or until, after a move, `enough` says so.
bool PlayLevel(Game& game, Skill skill = Skill::SemiPro, const std::function<bool()>& enough = [] { return false; });
// Meets all goals at once, as soon as the board takes input.
void Win(Game& game);

}  // namespace AutoPlay
