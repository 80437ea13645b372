#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Add this to an object with a Text. The text fades in and out again. Then the callback is called, and the object is
// destroyed.
class TextFadeInOutTweenComponent final : public Component {
 public:
  static void Describe(Description<TextFadeInOutTweenComponent>& type);

  void SetTween(std::string text, float duration, Callback<> callback = {});

  void OnStart() override;

 private:
  std::string text = "tween";
  float duration = 2;
  Callback<> callback;
};
