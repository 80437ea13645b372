#pragma once

#include "engine/objects/Component.h"

class Image;

// An arrow that swings back and forth to point at something.
class SkinSelectionTutorialArrowController final : public Component {
 public:
  static void Describe(Description<SkinSelectionTutorialArrowController>& type);

  // `rotation` is in degrees, clockwise.
  void ShowArrow(float rotation);
  void HideArrow();
  void Clear() { HideArrow(); }

 private:
  Ref<Image> image;
};
