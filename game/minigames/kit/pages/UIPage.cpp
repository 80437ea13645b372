/*
 * Switches a page's object on and off together with the flags that UIController reads.
 */
#include "game/minigames/kit/pages/UIPage.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "game/minigames/kit/pages/UIController.h"

namespace tilematch {

void UIPage::Unload() {
  isPageDisplayed = isClosing = false;
  Object().SetActive(false);
}

void UIPage::CacheComponents() { graphicRaycaster = &Object().GetOrAdd<Group>(); }

void UIPage::EnableCanvas() {
  isPageDisplayed = true;
  Object().SetActive(true);
}

void UIPage::DisableCanvas() {
  // The qualified name skips a subclass's override of Unload, which ResetPages does run.
  UIPage::Unload();
  UIController::SetGameUIInputState(true);
}

}  // namespace tilematch
