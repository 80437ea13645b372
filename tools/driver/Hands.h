#pragma once

class Game;

// Does the hands-on tasks of the make-overs, such as wiping a face, as a player does with a finger.
namespace Hands {

// True from the start of a hands-on task until the story goes on.
bool IsShowing(Game& game);
// Does the hands-on task that shows, to its end: picks up tools, rubs, taps and waits. If none shows yet, waits for
// one. Returns the id of the task's record.
int Solve(Game& game);
// Makes one gesture of the hands-on task, and then waits a moment. If there is nothing to do, only waits.
void Work(Game& game);
// Rubs away a cover that belongs to the cutscene and not to a hands-on task. Returns false if there is none.
bool Uncover(Game& game);
// Presses the skip button of the hands-on task, and waits until the task has ended. Returns the id of the task's
// record.
int Skip(Game& game);

}  // namespace Hands
