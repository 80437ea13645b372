/*
 * Reports a window to WildlifeManager as it is enabled and disabled, which decides where the
 * animals appear.
 */
#include "game/meta/mansion/wildlife/WildlifeWindow.h"

#include "game/meta/mansion/wildlife/WildlifeManager.h"

REGISTER(WildlifeWindow);

void WildlifeWindow::Describe(Description<WildlifeWindow>& type) {
  type.Field("size", &WildlifeWindow::size)
      .Field("skyOrder", &WildlifeWindow::skyOrder)
      .Field("roomOrder", &WildlifeWindow::roomOrder);
}

void WildlifeWindow::OnEnabled() {
  // Without a manager nothing is recorded, so the manager must exist before the window is enabled.
  if (WildlifeManager::Instance) WildlifeManager::Instance->SetWindowOpen(*this, true);
}

void WildlifeWindow::OnDisabled() {
  // The manager may already be gone, for instance when a scene is torn down.
  if (WildlifeManager::Instance) WildlifeManager::Instance->SetWindowOpen(*this, false);
}
