/*
 * Stands between the player and the deletion panel. A press on the delete button gets there only
 * if this popup isn't closing, the device is online and somebody is signed in. The link and the
 * close button need none of these.
 */
#include "game/services/accounts/screens/DataDeletePopup.h"

#include "engine/device/System.h"
#include "game/core/globals/Links.h"
#include "game/core/globals/RuntimeStrings.h"
#include "game/services/accounts/screens/DataDeleteConfirmPanel.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(DataDeletePopup);

void DataDeletePopup::Describe(Description<DataDeletePopup>& type) {
  type.Base<GamePopup>()
      .Call("OpenDataDeleteConfirmPanel", &DataDeletePopup::OpenDataDeleteConfirmPanel)
      .Call("OpenDiscordLinkClick", &DataDeletePopup::OpenDiscordLinkClick)
      .Call("ClosePanel", &DataDeletePopup::ClosePanel);
}

void DataDeletePopup::OpenDataDeleteConfirmPanel() {
  // IsClosing is tested first, so a press during closing is dropped before the online check can
  // run.
  if (IsClosing() || !MyLoginManager::IsOnlineElseSay()) return;
  if (!MyLoginManager::IsLoggedIn()) return ToastMessageController::Show(RuntimeStrings::LoginFirst);
  PopupManager->Show<DataDeleteConfirmPanel>();
}

void DataDeletePopup::OpenDiscordLinkClick() { System::Current().OpenAddress(Links::DiscordLink()); }
