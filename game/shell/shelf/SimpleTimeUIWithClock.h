#pragma once

#include "game/shell/localisation/SimpleTimeUI.h"

class Animator;

// A countdown with a clock beside it. The clock's needle turns by 45 degrees each second.
class SimpleTimeUIWithClock final : public SimpleTimeUI {
 public:
  static void Describe(Description<SimpleTimeUIWithClock>& type);

  void Set(double seconds) override;

 private:
  void OnStep(int seconds) override;
  void Tick();

  Ref<Animator> clockAnimator;
  Ref<GameObject> needleRoot;
  // The last second modulo 2, to notice when the second changes.
  int previousSecond = 0;
};
