#pragma once

#include <string>

#include "engine/objects/Component.h"

// Add this to an object with a Text. The text rises and fades out, and then the object is destroyed.
class TextTweenComponent final : public Component {
 public:
  static void Describe(Description<TextTweenComponent>& type);

  // `yShift` says how far the text rises, in the units of its parent.
  void SetTween(std::string text, int yShift, float duration);

  void OnStart() override;

 private:
  std::string text = "tween";
  int yShift = 100;
  float duration = 0.5f;
};
