#pragma once

#include "game/shell/popups/GamePopup.h"

// The notice that the server cannot be reached. Its callback runs once, also when it goes with its scene.
class NoConnectionPopup final : public GamePopup {
 public:
  static void Describe(Description<NoConnectionPopup>& type);

  // With `closeGame` there is no way out of it.
  void Init(bool closeGame) { _closeGame = closeGame; }
  void OnInteract();

  void OnEscapePressed() override { OnInteract(); }
  void OnClose() override;

 private:
  bool _closeGame = false;
};
