/*
 * Declares the arrow of a long press, which is reachable through Instance from being enabled until
 * EndAnimation.
 */
#pragma once

#include "engine/objects/Callback.h"
#include "game/meta/mansion/selector/FillingArrow.h"

class LongPressArrow final : public FillingArrow {
 public:
  static inline Ref<LongPressArrow> Instance;

  void StartAnimation(Callback<bool> Completed);
  void EndAnimation() override;

  void OnEnabled() override { Instance = this; }
};
