#pragma once

#include <functional>

class Game;

// A player's finger for the story's scenes.
namespace Cutscenes {

// How he goes through them.
struct Manner {
  // Presses every skip button that he is offered.
  bool skips = false;
  // The option that he takes in a task's newest column; the offered one without it.
  std::function<int(int task, int column)> pick;
  // Looks at each line of a dialogue once it stands whole, before he taps it on.
  std::function<void()> look;
};

bool IsRunning();
// Taps the dialogue on, or confirms the name or page that waits; false when none of these is on the screen.
bool Answer(Game& game);
// Goes through the running cutscene to its end, with its choices and its work by hand.
void Watch(Game& game, const Manner& manner = {});

}  // namespace Cutscenes
