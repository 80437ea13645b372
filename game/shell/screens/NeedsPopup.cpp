/*
 * Switches its object off on enabling if the named popup doesn't exist, and otherwise lets a
 * button open it.
 */
#include "game/shell/screens/NeedsPopup.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(NeedsPopup);

void NeedsPopup::Describe(Description<NeedsPopup>& type) {
  type.Field("popup", &NeedsPopup::popup).Call("Show", &NeedsPopup::Show);
}

void NeedsPopup::OnEnabled() {
  if (!PopupManager::Exists(popup)) Object().SetActive(false);
}

// Needs an initialised manager, since Instance is null before that.
void NeedsPopup::Show() { PopupManager::Instance->Show(popup); }
