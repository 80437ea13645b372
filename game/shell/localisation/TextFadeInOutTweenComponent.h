#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Beside a Text: from its start it fades in and out again, calls back, and its object goes.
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
