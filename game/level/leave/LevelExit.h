#pragma once

class Routine;
enum class LevelResultType;

// Steps that several ways out of a level share, such as giving up and leaving.
namespace LevelExit {

// If the level was opened from the level editor, goes back there and returns true.
bool ReturnToEditor();
// Hides the panels and buttons around the board.
void HideHud();
// Stops the level. After that, it can no longer be won or lost, and opens no more popups.
void EndLevel();
// Loads the main screen. Before the first level is won there is no main screen yet, so that level starts again.
void GoHome();
// Tells the live events about the loss, and stores the result.
void CountLoss(LevelResultType result);
// Ends the level and counts it as lost. Then offers a retry, or loads the main screen if the player has no life left.
void GiveUp();
// Opens LevelEnterPopup for a retry. Pass true if the last popup showed the hostess beside it. Then she is there at
// once, instead of stepping in again.
void OfferRetry(bool hostessStays = false);
// Tells the player that the level has no data, and loads the main screen. Call this before anything is built or spent.
Routine LeaveMissingLevel();

}  // namespace LevelExit
