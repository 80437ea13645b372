#pragma once

#include "game/shell/localisation/SimpleTimeUI.h"

class Animator;

// With a clock whose needle goes an eighth of a turn each second.
class SimpleTimeUIWithClock final : public SimpleTimeUI {
 public:
  static void Describe(Description<SimpleTimeUIWithClock>& type);

  void Set(double seconds) override;

 private:
  void OnStep(int seconds) override;
  void Tick();

  Ref<Animator> clockAnimator;
  Ref<GameObject> needleRoot;
  // 0 or 1: only whether it was even counts.
  int previousSecond = 0;
};
