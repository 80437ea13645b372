#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Beside a dark Image over the whole screen.
class BlackFadeImage final : public Component {
 public:
  // Comes, stays for `interval`, goes, and answers.
  void DoFade(float comeTime, float goTime, float interval, Callback<> callback);
  // Clears the screen at once, nearly.
  void Skip();

 private:
  Tween fading;
};
