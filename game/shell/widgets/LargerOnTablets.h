#pragma once

#include "engine/objects/Component.h"

// Draws its widget, with all that is on it, larger on a screen that is taller than a phone's. Where it stretches, its
// edges stay.
class LargerOnTablets final : public Component {
 public:
  void OnCreated() override;
  void OnStart() override { Follow(); }

 private:
  void Follow();
};
