#pragma once

// What every screen does with a flow's answer, also when the screen itself has gone meanwhile.
namespace SignInOutcome {

// For the time in which the provider's own screen shows.
void OpenLoader();
// Closes the loader. After a success "LoggedInDate" is stored; a failure is told in a toast.
void Note(bool isSignedIn);
// A toast, and a restart when it has been read.
void Welcome(float secondsToRestart);
// The sync was before the reward: without this, another device would pay it again.
void SaveReward();
void TellSignOut(bool isSignedOut);
void AnnounceProfile();

}  // namespace SignInOutcome
