#pragma once

enum class LevelResultType;

// The level in which the player has made a move. Whoever ends the game in it has left it, and the next start counts
// that.
namespace UnfinishedLevel {

// The day's tip level is opened. Until its first move it is not used up: the next start takes it back.
void OpenTip();
bool TakeUntouchedTip();
// The same for the life that a level has cost.
void NoteLife();
void Begin();
bool IsNoted();
// Its last move is made, and whatever still falls it is won: a bonus level. It would bring so many coins by now.
void NoteSureWin(int coins);
// Before anybody asks for the player's level.
void WinIfCutOffAtItsEnd();
// In the frame that saves the win.
void Win();
// Lost or left: whatever counts losses hears of it here, and nowhere else.
void Lose(LevelResultType result);
void LoseIfCutOff();
// Another device has won it: it is neither won nor lost here, and its life comes back.
void Drop();

}  // namespace UnfinishedLevel
