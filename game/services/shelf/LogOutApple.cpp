/*
 * Deletes the saved Apple sign-in keys once in a process.
 */
#include "game/services/shelf/LogOutApple.h"

#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/signin/MyLoginManager.h"

REGISTER(LogOutApple);

void LogOutApple::OnCreated() {
  // Reads and clears the flag in one step, so later components return here.
  if (!std::exchange(IsFirstStart, false)) return;
  for (const char* const key : {"Apple", DBKeys::Login_UserID, MyLoginManager::_IsLoggedInWithApple}) {
    SPrefs::DeleteKey(key);
  }
}
