#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

// Controls that act when the finger comes down, not when it lifts, and never show themselves pressed.

class TapButton final : public Button {
 public:
  void OnPressed(const Touch&) override { Click(); }
  void OnClicked(const Touch&) override {}
};

class TapToggle final : public Toggle {
 public:
  void OnPressed(const Touch& touch) override { Toggle::OnClicked(touch); }
  void OnClicked(const Touch&) override {}
};
