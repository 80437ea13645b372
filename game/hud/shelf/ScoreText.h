#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Text;

// A number label that counts.
class ScoreText final : public Component {
 public:
  static void Describe(Description<ScoreText>& type);

  void SetValue(int value);
  // A count that still runs jumps to its end first.
  void AddValue(int amount, bool animate);
  void DebugAddValue();

 private:
  void Show(int value);

  Ref<::Text> Text;
  float Duration = 1.5f;
  int _value = 0;
  Tween _activeTween;
};
