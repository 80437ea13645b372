#pragma once

class Routine;
enum class LevelResultType;

// The steps that the ways out of a level share.
namespace LevelExit {

// True when the level was the editor's, to which it has now gone back.
bool ReturnToEditor();
// The panels beside the board, and its buttons.
void HideHud();
// Nothing of the level may judge, pay or open anything from here on.
void EndLevel();
// Who has no home yet plays his first level again, and the curtain stays closed until it stands.
void GoHome();
// For the events and the kept results.
void CountLoss(LevelResultType result);
// Counts the loss; then offers a retry, or without a life leads home.
void GiveUp();
// Whoever stood beside the last popup stands beside this one too, or else steps in.
void OfferRetry(bool hostessStays = false);
// For a level without data, of which nothing was built or spent: says so, and leads home.
Routine LeaveMissingLevel();

}  // namespace LevelExit
