#include "game/shell/guards/EscapeHelper.h"

#include "engine/input/Input.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"

REGISTER(EscapeHelper);

void EscapeHelper::Describe(Description<EscapeHelper>& type) { type.Inject(&EscapeHelper::_popupManager); }

void EscapeHelper::OnCreated() {
  if (!Instance) Instance = this;
}

void EscapeHelper::OnUpdate() {
  if (!IsUpdateAllowed || !Input::BackPressed()) return;
  if (ProcessInputBlocker::Instance && ProcessInputBlocker::Instance->IsProcessLoadingOpen()) return;
  if (!_popupManager->IsAnyPopupOpen()) return OnFreePress.Raise();
  _popupManager->CurrentPopup()->OnEscapePressed();
}
