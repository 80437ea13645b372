#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

// In the "Daily" drawer: the button of something that is there every day.
class DockButton final : public Component {
 public:
  static void Describe(Description<DockButton>& type);

  void Open();
  // What the drawer's own button shows while something can be claimed here.
  const SpritePtr& Figure() const { return figure; }

 private:
  std::string popup;
  SpritePtr figure;
  bool isInScene = false;
  bool needsNetwork = false;
};
