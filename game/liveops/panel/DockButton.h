#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

// A button in the window of the DailyDrawer, which opens one of the things that are there every day.
class DockButton final : public Component {
 public:
  static void Describe(Description<DockButton>& type);

  void Open();
  // Returns the picture that the "Daily" button shows while something can be claimed here.
  const SpritePtr& Figure() const { return figure; }

 private:
  std::string popup;
  SpritePtr figure;
  bool isInScene = false;
  bool needsNetwork = false;
};
