#pragma once

#include <functional>

class Game;

// Plays through the story's cutscenes as a player does.
namespace Cutscenes {

// How the player goes through a cutscene.
struct Manner {
  // Whether the player presses every skip button that appears.
  bool skips = false;
  // Returns which option the player takes in the newest column of a make-over task. Without this function, the player
  // confirms the option that the game has preselected.
  std::function<int(int task, int column)> pick;
  // Called for each line of a dialogue once the whole line shows, before the player taps it away. Used to take
  // pictures.
  std::function<void()> look;
};

bool IsRunning();
// Taps away a line of dialogue, or confirms an open letter, newspaper or question for a name. Returns false if there is
// nothing to press.
bool Answer(Game& game);
// Plays the running cutscene to its end, with its choices and hands-on tasks.
void Watch(Game& game, const Manner& manner = {});

}  // namespace Cutscenes
