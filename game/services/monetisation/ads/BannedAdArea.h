#pragma once

#include "engine/objects/Component.h"

class Rect;

// Lifts a widget by `margin` each time the start banner shows. Fields: rectTransform (its own), margin.
class BannedAdArea final : public Component {
 public:
  static void Describe(Description<BannedAdArea>& type);

  void OnEnabled() override;

 private:
  void Lift();

  Ref<Rect> rectTransform;
  float margin = 10;
};
