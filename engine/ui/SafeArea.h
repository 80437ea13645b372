#pragma once

#include "engine/objects/Component.h"

// Stretches its widget over the canvas, but not under notches at the left and right. Notches at the top and bottom are
// ignored. The widget's parent must be as wide as the canvas.
class SafeArea final : public Component {
 public:
  static void Describe(Description<SafeArea>& type);

  void OnCreated() override;
  void OnEnabled() override { Follow(); }

 private:
  void Follow();

  // Leaves the same width free on both sides, so that the middle of the widget is the middle of the screen.
  bool symmetric = false;
};
