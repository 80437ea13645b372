#include "game/shell/guards/GameReloadPopup.h"

#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Text.h"
#include "game/core/app/SceneNames.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(GameReloadPopup);

void GameReloadPopup::Describe(Description<GameReloadPopup>& type) {
  type.Base<GamePopup>()
      .Field("FirstSceneName", &GameReloadPopup::FirstSceneName)
      .Field("Text_PopupMsg", &GameReloadPopup::Text_PopupMsg)
      .Call("ClosePopup", &GameReloadPopup::ClosePopup);
}

void GameReloadPopup::SetPopupMessage(std::string_view msg) { Text_PopupMsg->SetText(msg); }

void GameReloadPopup::ClosePopup() {
  if (IsClosing()) return;
  PopupManager->HideActivePopup();
  Scenes::Load(SceneNames::kWelcome);
}
