#pragma once

#include "engine/objects/Component.h"

// Stretches its widget over the canvas, less what notches take at the left and right; top and bottom stay. Its parent
// must be as wide as the canvas.
class SafeArea final : public Component {
 public:
  static void Describe(Description<SafeArea>& type);

  void OnCreated() override;
  void OnEnabled() override { Follow(); }

 private:
  void Follow();

  // Both sides give up as much as the worse one, so that the middle stays the middle.
  bool symmetric = false;
};
