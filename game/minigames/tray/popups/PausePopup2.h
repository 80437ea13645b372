#pragma once

#include "engine/objects/Component.h"

class Text;

// Continue, restart or go home.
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
