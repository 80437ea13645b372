#pragma once

class Game;

// A player's finger for the story's scenes.
namespace Cutscenes {

bool IsRunning();
// Taps the dialogue on, or confirms the name or page that waits; false when none of these is on the screen.
bool Answer(Game& game);
// Reads the running cutscene to its end. It must hold no choice and no work by hand.
void Watch(Game& game);

}  // namespace Cutscenes
