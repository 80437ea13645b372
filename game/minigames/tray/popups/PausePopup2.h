#pragma once

#include "engine/objects/Component.h"

class Text;

// The pause menu, where the player can continue, restart the level, or return to the main screen.
class PausePopup2 final : public Component {
 public:
  static void Describe(Description<PausePopup2>& type);

  void OpenPausePopup(int level);
  void TouchContinue();
  void TouchRestart();
  void TouchHome();

 private:
  Ref<Text> txtLevel;
};
