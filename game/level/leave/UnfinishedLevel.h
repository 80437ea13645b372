#pragma once

enum class LevelResultType;

// The level in which the player has made a move. Whoever ends the game in it has left it, and the next start counts
// that.
namespace UnfinishedLevel {

// The day's tip level is opened. Until its first move it is not used up: the next start takes it back.
void OpenTip();
bool TakeUntouchedTip();
// The level has cost a life. Before the first move the next start takes that back too.
void NoteLife();
void Begin();
bool IsNoted();
// Its board was open, and had cost a life or been played on.
bool IsOpen();
// Its last move is made, and whatever still falls it is won: a bonus level. It would bring so many coins by now.
void NoteSureWin(int coins);
// Before anybody asks for the player's level.
void WinIfCutOffAtItsEnd();
// In the frame that saves the win.
void Win();
// Lost or left: whatever counts losses hears of it here, and nowhere else.
void Lose(LevelResultType result);
void LoseIfCutOff();
// The phone has closed it: it was never begun, and its life and the day's tip level are there again.
void TakeBack();
// Another device has won it: it is neither won nor lost here, and what it has cost comes back.
void Drop();

}  // namespace UnfinishedLevel
