#pragma once

#include <string>

#include "engine/objects/Component.h"

// Beside a Text: from its start it rises and fades, then its object goes.
class TextTweenComponent final : public Component {
 public:
  static void Describe(Description<TextTweenComponent>& type);

  // `yShift` is in the units of its parent.
  void SetTween(std::string text, int yShift, float duration);

  void OnStart() override;

 private:
  std::string text = "tween";
  int yShift = 100;
  float duration = 0.5f;
};
