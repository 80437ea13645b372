/*
 * Tells the caller whether there is a connection, and shows the player a toast if there is none.
 */
#include "game/shell/screens/OnlineGate.h"

#include "game/core/globals/RuntimeStrings.h"
#include "game/core/services/InternetChecker.h"
#include "game/shell/popups/ToastMessageController.h"

bool IsOnlineElseSay() {
  if (InternetChecker::IsConnectedtoInternet()) return true;
  ToastMessageController::Show(RuntimeStrings::NoInternet);
  return false;
}
