#pragma once

class Game;

// A player's finger for the hands-on tasks of the make-overs.
namespace Hands {

// From a task's start until the story goes on after it.
bool IsShowing(Game& game);
// Works whichever task is showing, or comes within the usual limit, to its end: picks up tools, rubs, taps, waits.
// Gives the id of its record.
int Solve(Game& game);
// One gesture of that work; where there is nothing to do just now, a short wait.
void Work(Game& game);
// Rubs a cover of the scene away that belongs to no such task. False when there is none.
bool Uncover(Game& game);
// Presses the task's skip button, and waits for its end.
int Skip(Game& game);

}  // namespace Hands
