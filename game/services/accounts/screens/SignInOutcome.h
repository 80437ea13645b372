#pragma once

// What every screen does with a flow's answer, also when the screen itself has gone meanwhile.
namespace SignInOutcome {

// For the time in which the provider's own screen shows.
void OpenLoader();
// Closes the loader. After a success "LoggedInDate" is stored; a failure is told in a toast.
void Note(bool isSignedIn);
// A toast, and a restart when it has been read. Who has never had the gift for signing in finds it at home.
void Welcome(float secondsToRestart);
// Whoever shows the gift himself pays it then, once this has said yes.
bool ClaimGift();
// The sync was before the gift: without this, another device would pay it again.
void SaveGift();
void TellSignOut(bool isSignedOut);
void AnnounceProfile();

}  // namespace SignInOutcome
