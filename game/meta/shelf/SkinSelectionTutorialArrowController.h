#pragma once

#include "engine/objects/Component.h"

class Image;

// An arrow that swings back and forth to point at something.
class SkinSelectionTutorialArrowController final : public Component {
 public:
  static void Describe(Description<SkinSelectionTutorialArrowController>& type);

  // Fades the arrow in and lets it swing. `rotation` is in degrees, clockwise. With 0, the arrow keeps its angle.
  void ShowArrow(float rotation);
  void HideArrow();
  void Clear() { HideArrow(); }

 private:
  Ref<Image> image;
};
