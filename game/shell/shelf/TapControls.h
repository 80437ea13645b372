#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

// These two act as soon as a finger touches them, not when it lifts. They never look pressed.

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
