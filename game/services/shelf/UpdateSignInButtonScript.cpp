/*
 * Notes at the start which providers the player is signed in with, and later writes a choice of
 * one provider into the button manager. OnStart must run before UpdateManagerToLastLoginType, or
 * both flags are still false and Google is chosen.
 */
#include "game/services/shelf/UpdateSignInButtonScript.h"

#include "game/services/accounts/screens/SignInButtonsManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"

REGISTER(UpdateSignInButtonScript);

void UpdateSignInButtonScript::Describe(Description<UpdateSignInButtonScript>& type) {
  using Self = UpdateSignInButtonScript;
  type.Field("singInButtonManager", &Self::singInButtonManager)
      .Call("UpdateManagerToLastLoginType", &Self::UpdateManagerToLastLoginType)
      .Call("Set_ManagerToGoogle", &Self::Set_ManagerToGoogle)
      .Call("Set_ManagerToFaceBook", &Self::Set_ManagerToFaceBook);
}

void UpdateSignInButtonScript::OnStart() {
  isLastLoggedInWithGamil = MyLoginManager::IsLoggedInWithGoolge();
  isLastLoggedInWithFacebook = MyLoginManager::IsLoggedInWithFacebook();
}

void UpdateSignInButtonScript::UpdateManagerToLastLoginType() {
  // Facebook needs a clear case: if both flags are set, or neither, Google is chosen.
  if (isLastLoggedInWithFacebook && !isLastLoggedInWithGamil) return Set_ManagerToFaceBook();
  Set_ManagerToGoogle();
}

void UpdateSignInButtonScript::Set_ManagerToGoogle() {
  // Replaces the whole value, so buttons not named here go back to their defaults.
  singInButtonManager->NotLoggedInAndroid = {.ShowGmailLeft = true};
}

void UpdateSignInButtonScript::Set_ManagerToFaceBook() {
  singInButtonManager->NotLoggedInAndroid = {.ShowFBRight = true};
}
