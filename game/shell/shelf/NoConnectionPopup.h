#pragma once

#include "game/shell/popups/GamePopup.h"

// Says that the server can't be reached. The callback with which it was opened runs once, even if the popup is
// destroyed with its scene.
class NoConnectionPopup final : public GamePopup {
 public:
  static void Describe(Description<NoConnectionPopup>& type);

  // If `closeGame` is true, the player can't close the popup. In spite of the name, the game doesn't quit.
  void Init(bool closeGame) { _closeGame = closeGame; }
  void OnInteract();

  void OnEscapePressed() override { OnInteract(); }
  void OnClose() override;

 private:
  bool _closeGame = false;
};
