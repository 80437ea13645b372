/*
 * Checks for the back key in every update and gives it one of two uses. If MayAskToQuit allows it,
 * the quit question opens. Otherwise the current popup gets the key, and this includes the quit
 * question itself once it is open.
 */
#include "game/shell/screens/device/Game_QuitHelper.h"

#include "engine/input/Input.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/TutorialPort.h"
#include "game/shell/popups/PopContainer.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/screens/device/GameQuit.h"
#include "game/shell/screens/userpanel/UserPanel.h"

REGISTER(Game_QuitHelper);

void Game_QuitHelper::Describe(Description<Game_QuitHelper>& type) { type.Inject(&Game_QuitHelper::_PopupManager); }

void Game_QuitHelper::OnUpdate() {
  // If several loaded scenes have this component, only the first one handles the key.
  if (!Input::BackPressed() || Scenes::FindOne<Game_QuitHelper>() != this) return;
  if (MayAskToQuit()) {
    PopContainer::OnWantedInFront.Raise();
    // Show can return null. The key counts as handled even then, and isn't passed on to a popup.
    if (const GameQuit* const question = _PopupManager->Show<GameQuit>())
      DebugClass::DebugErrorMessage("Hide......", question->Object().Name());
    return;
  }
  DebugClass::DebugErrorMessage("Hide......");
  // There may be no popup here, for example while a tutorial runs. Then the key does nothing.
  if (GamePopup* const popup = _PopupManager->CurrentPopup()) popup->OnEscapePressed();
}

bool Game_QuitHelper::MayAskToQuit() const {
  if (GameQuit::Instance || _PopupManager->IsAnyPopupOpen() || TutorialPort::Get().IsTutorialRunning()) return false;
  if (Scenes::Get(SceneNames::kLoading)) return false;
  // The open user panel handles the back key itself: it closes.
  if (UserPanel::instance && UserPanel::instance->IsUserPanelActive()) return false;
  // If the blocker doesn't exist, the answer is no, just as while its loading display is open.
  return ProcessInputBlocker::Instance && !ProcessInputBlocker::Instance->IsProcessLoadingOpen();
}
