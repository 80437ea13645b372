#pragma once

#include <string>

#include "game/shell/popups/GamePopup.h"

class Text;

// Shows a message. Every way to close it restarts the game.
class GameReloadPopup final : public GamePopup {
 public:
  static void Describe(Description<GameReloadPopup>& type);

  void SetPopupMessage(std::string_view msg);
  void ClosePopup();

  void OnCloseButtonClick() override { ClosePopup(); }

  std::string FirstSceneName;

 private:
  Ref<Text> Text_PopupMsg;
};
