#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Darkens the whole screen for a moment. It must be on the same object as a dark Image of that size.
class BlackFadeImage final : public Component {
 public:
  // Darkens the screen within `comeTime` seconds, keeps it dark for `interval`, brightens it within `goTime`, and then
  // calls back.
  void DoFade(float comeTime, float goTime, float interval, Callback<> callback);
  // Brightens the screen within a tenth of a second.
  void Skip();

 private:
  Tween fading;
};
