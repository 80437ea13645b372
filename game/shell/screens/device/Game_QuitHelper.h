#pragma once

#include "engine/objects/Component.h"

class PopupManager;

// Handles the back key on screens that don't handle it themselves, such as the start screen. Passes the key to the
// current popup. If no popup is open, asks whether to quit the game.
class Game_QuitHelper final : public Component {
 public:
  static void Describe(Description<Game_QuitHelper>& type);

  void OnUpdate() override;

 private:
  bool MayAskToQuit() const;

  Ref<PopupManager> _PopupManager;
};
