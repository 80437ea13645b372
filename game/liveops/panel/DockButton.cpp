/*
 * Shows the popup named in its field when the handler "Open" is called.
 */
#include "game/liveops/panel/DockButton.h"

#include "game/core/services/InternetChecker.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(DockButton);

void DockButton::Describe(Description<DockButton>& type) {
  type.Field("popup", &DockButton::popup)
      .Field("figure", &DockButton::figure)
      .Field("isInScene", &DockButton::isInScene)
      .Field("needsNetwork", &DockButton::needsNetwork)
      .Call("Open", &DockButton::Open);
}

void DockButton::Open() {
  // The offline popup takes the place of the wanted one, so a press needs to be repeated once the
  // network is back.
  if (needsNetwork && InternetChecker::IsInternetOff()) return InternetChecker::Instance->ShowNoInternetPopup();
  PopupManager::Instance->Show(popup, {.IsInScene = isInScene});
}
