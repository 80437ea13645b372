/*
 * Hands the popup name that the template has set to the shared popup manager when Show is called.
 */
#include "game/shell/screens/PopupButton.h"

#include "engine/objects/Description.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(PopupButton);

void PopupButton::Describe(Description<PopupButton>& type) {
  type.Field("popup", &PopupButton::popup).Call("Show", &PopupButton::Show);
}

void PopupButton::Show() { PopupManager::Instance->Show(popup); }
