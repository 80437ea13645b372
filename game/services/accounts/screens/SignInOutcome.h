#pragma once

// What all screens do with the result of a sign-in or sign-out, even if they have been closed meanwhile.
namespace SignInOutcome {

// Call this before a sign-in. Shows the loader while the provider's own screen is open.
void OpenLoader();
// Call this with the result of a sign-in. Closes the loader, and stores the date of a success ("LoggedInDate"). Shows a
// toast after a failure, unless the player has ended the sign-in.
void Note(bool isSignedIn);
// Call this after a successful sign-in. Pays the gift if the player has never had it, shows a toast, and restarts the
// game. The main screen then shows the gift.
void Welcome(float secondsToRestart);
// Call this in the frame in which the player becomes signed in. Otherwise the gift would be lost if the game is killed
// before Welcome.
void OweGift();
// Call this when a scene is ready. Pays the gift of a sign-in that was cut off by a kill.
void PayOwedGift();
// Marks the gift for signing in as claimed. If this returns true, the caller must pay the gift.
bool ClaimGift();
// Call this after paying the gift. The sign-in has synced before, so another device would otherwise pay it again.
void SaveGift();
void TellSignOut(bool isSignedOut);
void AnnounceProfile();

}  // namespace SignInOutcome
