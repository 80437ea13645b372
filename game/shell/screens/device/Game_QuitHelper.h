#pragma once

#include "engine/objects/Component.h"

class PopupManager;

// The back key of a screen that has no handler of its own: it goes to the current popup, or else asks whether to quit.
class Game_QuitHelper final : public Component {
 public:
  static void Describe(Description<Game_QuitHelper>& type);

  void OnUpdate() override;

 private:
  bool MayAskToQuit() const;

  Ref<PopupManager> _PopupManager;
};
