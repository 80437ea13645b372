#pragma once

#include "engine/objects/Component.h"

// Draws its widget, and everything on it, up to 1.2 times as large on screens that are higher in proportion than a
// phone's, such as tablets. If the widget stretches with its parent, its edges stay in place.
class LargerOnTablets final : public Component {
 public:
  void OnCreated() override;
  void OnStart() override { Follow(); }

 private:
  void Follow();
};
