#pragma once

#include "engine/objects/Component.h"

class Rect;

// Moves a widget up each time the start screen's banner appears, so that the banner doesn't cover it. Fields:
// rectTransform (the widget), margin (how far).
class BannedAdArea final : public Component {
 public:
  static void Describe(Description<BannedAdArea>& type);

  void OnEnabled() override;

 private:
  void Lift();

  Ref<Rect> rectTransform;
  float margin = 10;
};
