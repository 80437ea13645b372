/*
 * Finds a popup that already stands in the scene by comparing a name with the object names of the
 * listed popups.
 */
#include "game/shell/popups/InScenePopupProvider.h"

#include "engine/objects/Scenes.h"
#include "game/shell/popups/GamePopup.h"
#include "game/shell/popups/SceneInstance.h"

REGISTER(InScenePopupProvider);

void InScenePopupProvider::Describe(Description<InScenePopupProvider>& type) {
  type.Field("AllInGamePopups", &InScenePopupProvider::AllInGamePopups);
}

// Skips empty entries. If two popups share a name, the first one in the list is returned.
GamePopup* InScenePopupProvider::GetTemplate(std::string_view name) const {
  for (const Ref<GamePopup>& popup : AllInGamePopups) {
    if (popup && popup->Object().Name() == name) return popup;
  }
  return nullptr;
}

void InScenePopupProvider::OnCreated() { ClaimWhenFree(Instance, this); }
