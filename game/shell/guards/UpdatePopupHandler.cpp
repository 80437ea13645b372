#include "game/shell/guards/UpdatePopupHandler.h"

#include "engine/objects/GameObject.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(UpdatePopupHandler);

void UpdatePopupHandler::Describe(Description<UpdatePopupHandler>& type) {
  type.Inject(&UpdatePopupHandler::_popUpManager)
      .Field("container", &UpdatePopupHandler::container)
      .Call("CheckForUpdatePanel", &UpdatePopupHandler::CheckForUpdatePanel);
}

void UpdatePopupHandler::CheckForUpdatePanel() {
  constexpr char kPopup[] = "UpdateVersionPopup";
  if (UpdateAppManager::updateActionPending != UpdateAction::UpdateAvalible) return;
  if (container) container->SetActive(true);
  if (!_popUpManager->IsOpen(kPopup) && !_popUpManager->IsInQueue(kPopup)) {
    _popUpManager->Queue(PopupOptions().ToData(kPopup, GamePopupData::kUsualPriority));
  }
}
