#include "game/liveops/panel/DockButton.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(DockButton);

void DockButton::Describe(Description<DockButton>& type) {
  type.Field("popup", &DockButton::popup)
      .Field("level", &DockButton::level)
      .Field("isInScene", &DockButton::isInScene)
      .Field("needsNetwork", &DockButton::needsNetwork)
      .Call("Open", &DockButton::Open);
}

void DockButton::OnStart() {
  if (MyDB::GetIntData(DBKeys::Level) < level) Object().SetActive(false);
}

void DockButton::Open() {
  if (needsNetwork && InternetChecker::IsInternetOff()) return InternetChecker::Instance->ShowNoInternetPopup();
  PopupManager::Instance->Show(popup, {.IsInScene = isInScene});
}
