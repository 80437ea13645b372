#pragma once

enum class LevelResultType;

// The level in which the player has made a move. Whoever ends the game in it has left it, and the next start counts
// that.
namespace UnfinishedLevel {

void Begin();
bool IsNoted();
// In the frame that saves the win.
void Win();
// Lost or left: whatever counts losses hears of it here, and nowhere else.
void Lose(LevelResultType result);
void LoseIfCutOff();

}  // namespace UnfinishedLevel
