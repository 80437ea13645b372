#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Text;

// A label with a number that counts up.
class ScoreText final : public Component {
 public:
  static void Describe(Description<ScoreText>& type);

  void SetValue(int value);
  // If the label is still counting, it first jumps to the end of that count.
  void AddValue(int amount, bool animate);
  void DebugAddValue();

 private:
  void Show(int value);

  Ref<::Text> Text;
  float Duration = 1.5f;
  int _value = 0;
  Tween _activeTween;
};
