/*
 * Opens the update popup if the pending update action says that a new version is available. With
 * any other action, both the container and the popup are left alone.
 */
#include "game/shell/guards/UpdatePopupHandler.h"

#include "engine/objects/GameObject.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(UpdatePopupHandler);

void UpdatePopupHandler::Describe(Description<UpdatePopupHandler>& type) {
  // The manager is a required injection, so it is used without a null check, unlike the container.
  type.Inject(&UpdatePopupHandler::_popUpManager)
      .Field("container", &UpdatePopupHandler::container)
      .Call("CheckForUpdatePanel", &UpdatePopupHandler::CheckForUpdatePanel);
}

void UpdatePopupHandler::CheckForUpdatePanel() {
  if (UpdateAppManager::updateActionPending != UpdateAction::UpdateAvalible) return;
  if (container) container->SetActive(true);
  _popUpManager->Show("UpdateVersionPopup");
}
