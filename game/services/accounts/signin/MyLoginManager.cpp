#include "game/services/accounts/signin/MyLoginManager.h"

#include "engine/device/System.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/SPrefs.h"

bool MyLoginManager::IsLoggedIn() {
  return IsLoggedInWithApple() || IsLoggedInWithGoolge() || IsLoggedInWithFacebook();
}

bool MyLoginManager::IsLoggedInWithGoolge() { return SPrefs::GetInt(_IsLoggedInWithGoogle) == 1; }
bool MyLoginManager::IsLoggedInWithApple() { return SPrefs::GetInt(_IsLoggedInWithApple) == 1; }
bool MyLoginManager::IsLoggedInWithFacebook() { return SPrefs::GetInt(_IsLoggedInWithFacebook) == 1; }

void MyLoginManager::SetIsLoggedInWithGoolge(int flag) { SPrefs::SetInt(_IsLoggedInWithGoogle, flag); }
void MyLoginManager::SetIsLoggedInWithApple(int flag) { SPrefs::SetInt(_IsLoggedInWithApple, flag); }
void MyLoginManager::SetIsLoggedInWithFacebook(int flag) { SPrefs::SetInt(_IsLoggedInWithFacebook, flag); }

bool MyLoginManager::IsInternetAvailable() { return !InternetChecker::IsInternetOff(); }

bool MyLoginManager::IsCurentPlatformEditor() { return System::IsInEditor(); }
